import { LinearGradient } from "expo-linear-gradient";
import { ScrollView, Text, useWindowDimensions, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { FADE_HEIGHT, FadedList } from "@/core/views/FadedList";
import { Screen } from "@/core/views/Screen";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { ServerPicture } from "../ServerPicture";
import type { TutorialRecord } from "../TutorialRecord";
import { UpdatedLine } from "../UpdatedLine";
import { collectArticleCarouselImages, parseArticleSegments } from "./parseArticleContent";
import { PicturePages } from "./PicturePages";
import { useImageViewer } from "./TutorialImageLightbox";

/** In layout pixels. On a narrower screen, the text is below the pictures. */
const WIDE = 640;

/** An article next to its pictures. */
export function HasArticleLayout({ detail, title }: { detail: TutorialRecord; title: string }) {
  const styles = useStyles();
  const { scaledWidth, scaledHeight } = useDesignScale();
  const window = useWindowDimensions();
  const isWide = window.width >= WIDE;
  const width = isWide ? scaledWidth(778) : window.width;
  const height = isWide ? "100%" : Math.max(Math.min(scaledHeight(420), window.height * 0.4), scaledHeight(200));

  const { description, article_content = "", image_urls } = detail;
  const pictures = collectArticleCarouselImages(image_urls);
  const texts = parseArticleSegments(article_content, image_urls).flatMap((piece) =>
    piece.type === "text" && piece.text.trim() ? [piece.text] : [],
  );
  const paragraphs = texts.length > 0 || !article_content ? texts : [article_content];
  return (
    <Screen isInset title="">
      <View style={[styles.panes, isWide && styles.sideBySide]}>
        <View style={[styles.pictures, { width, height }]}>
          <Carousel key={`${detail.tutorial_name} ${pictures.length}`} urls={pictures} width={width} />
        </View>
        <FadedList style={styles.text} background={colors.surface}>
          <ScrollView contentContainerStyle={[styles.article, !isWide && styles.narrow]}>
            <Text style={styles.title}>{title}</Text>
            <UpdatedLine at={detail.updated_at} />
            {!!description?.trim() && <Text style={styles.about}>{description}</Text>}
            {paragraphs.length > 0 && <View style={styles.line} />}
            {paragraphs.map((text, i) => (
              <Text key={i} style={styles.paragraph}>
                {text}
              </Text>
            ))}
          </ScrollView>
        </FadedList>
      </View>
    </Screen>
  );
}

function Carousel({ urls, width }: { urls: string[]; width: number }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { open, viewer } = useImageViewer();
  return (
    <>
      {urls.length > 0 ? (
        <PicturePages
          urls={urls}
          width={width}
          counterStyle={styles.counter}
          renderPicture={(url, i) => (
            <Touchable style={styles.full} aria-label={t("common.viewImageFullscreen")} onPress={() => open(urls, i)}>
              <ServerPicture style={styles.full} uri={url} resizeMode="contain" />
            </Touchable>
          )}
        />
      ) : (
        <Text style={styles.none}>{t("course.noImages")}</Text>
      )}
      <View style={styles.shade} pointerEvents="none">
        <LinearGradient style={styles.full} colors={["#000000B3", "#00000000"]} />
      </View>
      {viewer}
    </>
  );
}

const useStyles = designStyles({
  panes: { flex: 1 },
  sideBySide: { flexDirection: "row" },
  pictures: { justifyContent: "center", backgroundColor: "#000000" },
  full: { width: "100%", height: "100%" },
  counter: { bottom: 20 },
  none: { fontSize: 16, lineHeight: 24, textAlign: "center", color: colors.muted },
  shade: { position: "absolute", left: 0, right: 0, top: 0, height: 112 },
  text: { flex: 1, backgroundColor: colors.surface },
  article: { paddingTop: 64, paddingBottom: FADE_HEIGHT + 16, paddingHorizontal: 32 },
  narrow: { paddingTop: 16 },
  title: { marginBottom: 8, fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.text },
  about: { marginTop: 16, fontSize: 16, lineHeight: 24, color: colors.body },
  line: { height: 1, marginVertical: 24, backgroundColor: colors.line },
  paragraph: { marginBottom: 8, fontSize: 18, lineHeight: 30, color: colors.text },
});
