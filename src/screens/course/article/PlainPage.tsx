import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { FADE_HEIGHT, FadedList } from "@/core/views/FadedList";
import { Screen } from "@/core/views/Screen";
import { useTranslation } from "@/texts";

import type { TutorialRecord } from "../TutorialRecord";
import { UpdatedLine } from "../UpdatedLine";
import { Figure } from "./Figure";
import { parseArticleSegments } from "./parseArticleContent";
import { useImageViewer } from "./TutorialImageLightbox";

type PlainPageProps = { detail: TutorialRecord; title: string; version?: string };

/** A tutorial without a video or an article layout: everything that it contains, one below the other. */
export function PlainPage({ detail, title, version }: PlainPageProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { open, viewer } = useImageViewer();
  const { tags, description, cover_url } = detail;
  const segments = parseArticleSegments(detail.article_content, detail.image_urls);
  const urls = segments.flatMap((segment) => (segment.type === "image" ? [segment.uri] : []));
  const isArticle = segments.length > 0 || detail.content_type.includes("article");
  return (
    <Screen isInset title="">
      <View style={styles.head}>
        <Text style={styles.name} numberOfLines={1}>
          {title}
        </Text>
      </View>
      <FadedList style={styles.place}>
        <ScrollView contentContainerStyle={styles.page}>
          <Text style={styles.title}>{title}</Text>
          <UpdatedLine at={detail.updated_at} />
          {tags.length > 0 && (
            <View style={styles.tags}>
              {tags.map((tag, i) => (
                <Text key={i} style={styles.tag}>
                  {tag}
                </Text>
              ))}
            </View>
          )}
          {!!description && <Text style={styles.about}>{description}</Text>}
          {!!version && <Text style={styles.version}>{t("course.resourceVersion", { version })}</Text>}
          <View style={styles.gap} />
          {segments.map((segment, i) =>
            segment.type === "text" ? (
              <Text key={i} style={styles.paragraph}>
                {segment.text}
              </Text>
            ) : (
              <Figure
                key={i}
                uri={segment.uri}
                label={t("common.viewImageFullscreen")}
                onPress={() => open(urls, urls.indexOf(segment.uri))}
              />
            ),
          )}
          {!isArticle && !!cover_url && (
            <Figure
              style={styles.cover}
              uri={cover_url}
              label={t("course.viewCoverFullscreen")}
              onPress={() => open([cover_url], 0)}
            />
          )}
        </ScrollView>
      </FadedList>
      {viewer}
    </Screen>
  );
}

const useStyles = designStyles({
  head: { height: 52, marginTop: 22, justifyContent: "center", paddingHorizontal: 144 },
  name: { fontSize: 20, lineHeight: 28, fontWeight: "500", textAlign: "center", color: colors.text },
  place: { flex: 1, marginTop: 14 },
  page: { width: 880, alignSelf: "center", paddingBottom: FADE_HEIGHT + 16 },
  title: { marginBottom: 8, fontSize: 24, lineHeight: 34, fontWeight: "600", color: colors.text },
  tags: { flexDirection: "row", flexWrap: "wrap", gap: 6, marginTop: 12 },
  tag: {
    maxWidth: "100%",
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 6,
    backgroundColor: colors.surface,
    fontSize: 16,
    lineHeight: 24,
    color: colors.muted,
    overflow: "hidden",
  },
  about: { marginTop: 16, fontSize: 18, lineHeight: 26, color: colors.body },
  version: { marginTop: 12, fontSize: 15, lineHeight: 22, color: colors.muted },
  gap: { height: 24 },
  cover: { minHeight: 200 },
  paragraph: { marginBottom: 8, fontSize: 18, lineHeight: 30, color: colors.text },
});
