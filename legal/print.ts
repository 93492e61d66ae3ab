import { readdirSync, readFileSync } from "node:fs";

import { chromium } from "@playwright/test";

import { findChromium } from "../e2e/findChromium";

const inter = readFileSync("public/fonts/inter.woff2", "base64");

/** As wide as the dialog that shows it, in its colours. */
const styleFor = (language: string) => `
  @page { size: 792px 1120px; margin: 0; }
  @font-face { font-family: Inter; src: url(data:font/woff2;base64,${inter}); font-weight: 100 900;
    /* Chinese quotation marks come from the Chinese font. */
    unicode-range: ${language === "en" ? "U+0-FFFF" : "U+0-2000"}; }
  html { background: #1E2026; }
  body { margin: 0; color: #C9CCD6; font: 400 18px/28px Inter, "Noto Sans CJK SC", sans-serif; }
  /* Repeats on every page, as margins that keep the ground's colour. */
  table { width: 100%; border-spacing: 0; } thead td, tfoot td { height: 40px; } td { padding: 0 40px; }
  h1 { margin: 0 0 4px; color: #F5F5F5; font-size: 32px; line-height: 40px; }
  h2 { margin: 28px 0 8px; color: #F5F5F5; font-size: 20px; line-height: 28px; break-after: avoid; }
  p { margin: 0 0 8px; } b { color: #F5F5F5; font-weight: 500; } .version { color: #82889A; font-size: 16px; }
  ul { margin: 0 0 8px; padding-left: 22px; } li { margin-bottom: 6px; break-inside: avoid; } li::marker { color: #82889A; }
`;

/** `npm run legal`: the texts of this folder as the PDFs that the app shows. */
async function print() {
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage();
  for (const file of readdirSync("legal").filter((name) => name.endsWith(".html"))) {
    const language = file.includes("-zh") ? "zh-CN" : "en";
    const text = readFileSync(`legal/${file}`, "utf8");
    const space = "<tr><td></td></tr>";
    await page.setContent(
      `<html lang="${language}"><title>${/<h1>(.*)<\/h1>/.exec(text)?.[1]}</title><style>${styleFor(language)}</style>
       <table><thead>${space}</thead><tfoot>${space}</tfoot><tr><td>${text}</td></tr></table></html>`,
    );
    await page.evaluate(() => document.fonts.ready);
    const path = `assets/legal/${file.replace(".html", ".pdf")}`;
    await page.pdf({ path, printBackground: true, preferCSSPageSize: true, tagged: true });
    console.log(path);
  }
  await browser.close();
}

void print();
