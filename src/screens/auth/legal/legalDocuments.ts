import privacyEn from "@/assets/legal/privacy-en.pdf";
import privacyZh from "@/assets/legal/privacy-zh.pdf";
import termsEn from "@/assets/legal/terms-en.pdf";
import termsZh from "@/assets/legal/terms-zh.pdf";

/** `npm run legal` makes these PDF files from the texts in `legal/`. */
export const legalDocuments = {
  service: { title: "auth.userServiceAgreement", en: termsEn, zh: termsZh },
  privacy: { title: "auth.privacyPolicy", en: privacyEn, zh: privacyZh },
} as const;
export type LegalDocument = keyof typeof legalDocuments;
