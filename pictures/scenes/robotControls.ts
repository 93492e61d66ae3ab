import { gamepad, gamepadFromBelow, homeButton, pairingButton, ringAround } from "../figure/gamepad";
import { poses } from "../figure/poses";
import { floor } from "../figure/props";
import { robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import { growth, hanging, lying, standing } from "../framing";
import { gradient, sheet, stroke } from "../paint";
import { forEachLine, sceneOf, type Picture, type Pictures } from "../picture";
import { aside } from "../stage";

/** The surface below the joystick pads. Its upper edge curves around both of them. */
const desk: Picture = {
  width: 1280,
  height: 407,
  draw: () => {
    const edge =
      "M0 167C24 81 116 24 225 24C340 24 398 77 446 123C476 151 510 159 560 159H720C770 159 804 151 834 123C882 77 940 24 1056 24C1165 24 1256 81 1280 167";
    const surface = gradient(
      [0, 24],
      [0, 407],
      [
        [0, "#292D38"],
        [0.45, "#171922"],
        [1, "#0C0D12"],
      ],
    );
    const lip = gradient(
      [0, 0],
      [1280, 0],
      [
        [0, "#F5F5F5", 0],
        [0.17, "#F5F5F5", 0.42],
        [0.36, "#F5F5F5", 0.1],
        [0.5, "#F5F5F5", 0.05],
        [0.64, "#F5F5F5", 0.1],
        [0.83, "#F5F5F5", 0.42],
        [1, "#F5F5F5", 0],
      ],
    );
    const body = `<path d="${edge}V407H0Z" fill="${surface.url}"/>`;
    return surface.definition + lip.definition + body + stroke(edge, { colour: lip.url, width: 1.5 });
  },
};

type KnobLook = { cap: readonly [string, string]; dish: readonly [string, string]; rim: number; groove: number };

function knob({ cap, dish, rim, groove }: KnobLook): Picture {
  const draw = () => {
    const capFill = gradient(
      [15, 0],
      [53, 75.8],
      [
        [0, cap[0]],
        [1, cap[1]],
      ],
    );
    const dishFill = gradient(
      [28, 13],
      [48, 63],
      [
        [0, dish[0]],
        [1, dish[1]],
      ],
    );
    const circle = (radius: number, look: string) => `<circle cx="37.9" cy="37.9" r="${radius}" ${look}/>`;
    return [
      capFill.definition,
      dishFill.definition,
      circle(37.9, `fill="${capFill.url}"`),
      circle(37.2, `fill="none" stroke="#FFFFFF" stroke-opacity="${rim}" stroke-width="1.2"`),
      circle(25, `fill="${dishFill.url}" stroke="#04050A" stroke-opacity="${groove}"`),
    ].join("");
  };
  return { width: 75.8, height: 75.8, draw };
}

/** The gamepad from above and from below. On both sides, a ring shows which button to press. */
const gamepadButtons: Picture = {
  width: 500,
  height: 178,
  draw: () => {
    const view = { yaw: 0, pitch: 62, scale: 150, look: [0, 0, 0.15], y: 89 } as const;
    const divider = sheet(
      [249.5, 20, 1, 138],
      [
        [0, "#414653", 0],
        [0.5, "#414653"],
        [1, "#414653", 0],
      ],
    );
    return [
      drawScene({ ...view, x: 122 }, gamepad(), ringAround(homeButton)),
      divider,
      drawScene({ ...view, x: 378 }, gamepadFromBelow(), ringAround(pairingButton)),
    ].join("");
  },
};

export const robotControls: Pictures = {
  ...forEachLine("suspended", (line) =>
    sceneOf(272, 285, { yaw: -18, pitch: 5, scale: 108, look: [0, 1.06, 0] }, floor(1.1), hanging(line)),
  ),
  "lying-zefra": sceneOf(272, 285, { ...lying("zefra", 138), y: 16 }, floor(0.95, 0.34), robot("zefra", poses.lie)),
  ...forEachLine("performing", (line) => {
    const view = { yaw: -14, pitch: 4, ...standing(line, 246), x: 225, y: 230 };
    const dancer = robot(line, poses.dance, { mood: "happy" });
    return aside(line, { width: 970, height: 472 }, view, floor(0.9 / growth[line], 0.34), dancer);
  }),
  desk,
  "knob-resting": knob({ cap: ["#4E5462", "#1B1E25"], dish: ["#353A46", "#191C23"], rim: 0.16, groove: 0.5 }),
  "knob-held": knob({ cap: ["#FFFFFF", "#C4CBD8"], dish: ["#B4BCCB", "#E8ECF3"], rim: 0.9, groove: 0.12 }),
  "gamepad-buttons": gamepadButtons,
};
