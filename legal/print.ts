import { readdirSync, readFileSync } from "node:fs";

import { chromium } from "@playwright/test";

import { findChromium } from "../e2e/findChromium";

const inter = readFileSync("public/fonts/inter.woff2", "base64");

/** The document's styles, with the colours of the dialog that shows it. */
const styleFor = (language: string) => `
  @font-face { font-family: Inter; src: url(data:font/woff2;base64,${inter}); font-weight: 100 900;
    /* Chinese quotation marks come from the Chinese font. */
    unicode-range: ${language === "en" ? "U+0-FFFF" : "U+0-2000"}; }
  html { background: #1E2026; }
  body { margin: 0; padding: 40px; color: #C9CCD6; font: 400 18px/28px Inter, "Noto Sans CJK SC", sans-serif; }
  h1 { margin: 0 0 4px; color: #F5F5F5; font-size: 32px; line-height: 40px; }
  h2 { margin: 28px 0 8px; color: #F5F5F5; font-size: 20px; line-height: 28px; }
  p { margin: 0 0 8px; } b { color: #F5F5F5; font-weight: 500; } .version { color: #82889A; font-size: 16px; }
  ul { margin: 0 0 8px; padding-left: 22px; } li { margin-bottom: 6px; } li::marker { color: #82889A; }
`;

/** `npm run legal` turns the texts of this folder into the PDFs that the app shows. */
async function print() {
  const browser = await chromium.launch({ executablePath: findChromium() });
  // The pages are as wide as the dialog that shows them.
  const page = await browser.newPage({ viewport: { width: 792, height: 370 } });
  for (const file of readdirSync("legal").filter((name) => name.endsWith(".html"))) {
    const language = file.includes("-zh") ? "zh-CN" : "en";
    const text = readFileSync(`legal/${file}`, "utf8");
    await page.setContent(
      `<!doctype html><html lang="${language}"><title>${/<h1>(.*)<\/h1>/.exec(text)?.[1]}</title>
       <style>${styleFor(language)}</style>${text}</html>`,
    );
    await page.evaluate(() => document.fonts.ready);
    // The whole document is one page, so that no empty space follows the last line.
    const height = await page.evaluate(() => document.documentElement.scrollHeight);
    const path = `assets/legal/${file.replace(".html", ".pdf")}`;
    await page.pdf({ path, width: 792, height, printBackground: true, tagged: true });
    console.log(path);
  }
  await browser.close();
}

void print();
