import { colors } from "@/core/design/colors";
import type { WifiNetwork } from "@/platform/phoneWifi";
import type { SimulatedPhone } from "@/platform/simulatedPhone";
import { filterWifiList } from "@/robot-link/wifi/filterWifiList";

type Asked = { phone: SimulatedPhone; isChinese: boolean; wrongPasswordFor?: string };

const words = {
  title: ["Wi-Fi of this tablet", "本平板的 Wi-Fi"],
  on: ["Connected", "已连接"],
  joining: ["Connecting…", "连接中…"],
  off: ["Turn Wi-Fi off", "关闭 Wi-Fi"],
  isOff: ["Wi-Fi is off", "Wi-Fi 已关闭"],
  password: ["Password", "密码"],
  wrong: ["Wrong password", "密码错误"],
  join: ["Join", "加入"],
  back: ["Back to the app", "返回应用"],
} as const;

const escape = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);
/** The Wi-Fi symbol with 1 to 3 bright arcs, as the app draws it. */
const arcs = ({ level }: WifiNetwork) =>
  ["M11.3 17.9a4 4 0 0 1 5.4 0", "M8 14.4a8.8 8.8 0 0 1 12 0", "M4.7 10.9a13.6 13.6 0 0 1 18.6 0"]
    .map((arc, i) => `<path d="${arc}" opacity="${level >= [-200, -75, -60][i]! ? 1 : 0.25}"/>`)
    .join("");

const lock = `<svg class="lock" viewBox="0 0 24 24"><rect x="3" y="11" width="18" height="11" rx="2"/><path d="M7 11V7a5 5 0 0 1 10 0v4"/></svg>`;

/** A small version of a tablet's Wi-Fi settings. Robots' hotspots ask for a password. */
export function phonePage({ phone, isChinese, wrongPasswordFor }: Asked) {
  const say = (word: keyof typeof words) => words[word][isChinese ? 1 : 0];
  const robots = filterWifiList(phone.networks, "robot");

  const row = (network: WifiNetwork) => {
    const name = escape(network.SSID);
    const mark = `<svg viewBox="0 0 28 28">${arcs(network)}<circle cx="14" cy="21.3" r="1.7"/></svg><b>${name}</b>`;
    if (network.SSID === phone.ssid) return `<li class="row on">${mark}<em>${say("on")}</em></li>`;
    const ssid = `<input type="hidden" name="ssid" value="${name}">`;
    if (!robots.includes(network))
      return `<li><form method="post">${ssid}<button class="row">${mark}</button></form></li>`;
    const isWrong = wrongPasswordFor === network.SSID;
    return `<li><details name="network" ${isWrong ? "open" : ""}><summary class="row">${mark}${lock}</summary>
      <form method="post" class="ask">${ssid}
        <input name="password" placeholder="${say("password")}" aria-label="${say("password")}" autocomplete="off" required>
        <button class="main">${say("join")}</button>
        ${isWrong ? `<p role="alert">${say("wrong")}</p>` : ""}
      </form></details></li>`;
  };

  return `<!doctype html>
<html lang="${isChinese ? "zh" : "en"}">
<meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${say("title")}</title>
<style>
  * { box-sizing: border-box; margin: 0; font: inherit; color: inherit }
  body { min-height: 100vh; padding: 48px 24px; display: flex; flex-direction: column; align-items: center; gap: 24px;
    background: linear-gradient(#14171F, ${colors.background}); color: ${colors.text}; font: 500 20px/28px Inter, system-ui, sans-serif }
  h1 { font-size: 36px; line-height: 44px; font-weight: 600; letter-spacing: -.01em }
  ul { width: 100%; max-width: 560px; padding: 0; display: grid; gap: 8px; list-style: none }
  button { border: 0; background: none; text-align: left; cursor: pointer }
  .row { width: 100%; height: 60px; padding: 0 20px; display: flex; align-items: center; gap: 12px;
    border-radius: 12px; background: ${colors.raised}; cursor: pointer; list-style: none }
  .row:hover, details[open] .row { background: ${colors.control} }
  .on { cursor: default; background: ${colors.surface} }
  svg { width: 28px; fill: none; stroke: currentColor; stroke-width: 2.1; stroke-linecap: round }
  .lock { width: 20px; margin-left: auto; color: ${colors.muted} }
  circle { fill: currentColor; stroke: none }
  em, .joining .row::after { margin-left: auto; font-size: 16px; font-style: normal; color: ${colors.go} }
  .joining .row::after { content: "${say("joining")}" }
  .joining .lock { display: none }
  .ask { padding: 8px 0; display: flex; flex-wrap: wrap; gap: 8px }
  input { flex: 1; height: 60px; padding: 0 20px; border: 1px solid ${colors.control}; border-radius: 12px; background: ${colors.field} }
  input:focus { outline: 0; border-color: ${colors.go} }
  .main { height: 60px; padding: 0 32px; border-radius: 30px; background: linear-gradient(#F5F5F5, #D3D8E2); color: ${colors.background} }
  .pill { height: 48px; padding: 0 24px; border: 1px solid ${colors.control}; border-radius: 24px; font-size: 16px;
    background: linear-gradient(#262A33, #1B1E25) }
  p { width: 100%; padding-left: 20px; font-size: 16px; color: ${colors.stop} }
  .quiet { padding: 10px; font-size: 16px; color: ${colors.muted} }
</style>
<h1>${say("title")}</h1>
<ul onsubmit="event.target.closest('li').className = 'joining'">${phone.networks.map(row).join("")}</ul>
<button class="pill" onclick="window.close()">${say("back")}</button>
${phone.ssid ? `<form method="post"><button class="quiet" name="ssid" value="">${say("off")}</button></form>` : `<div class="quiet">${say("isOff")}</div>`}`;
}
