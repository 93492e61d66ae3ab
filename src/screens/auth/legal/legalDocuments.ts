import privacyEn from "@/assets/legal/privacy-en.pdf";
import privacyZh from "@/assets/legal/privacy-zh.pdf";
import termsEn from "@/assets/legal/terms-en.pdf";
import termsZh from "@/assets/legal/terms-zh.pdf";

/** Written in `legal/`. */
export const legalDocuments = {
  service: { en: termsEn, zh: termsZh },
  privacy: { en: privacyEn, zh: privacyZh },
};
export type LegalDocument = keyof typeof legalDocuments;
