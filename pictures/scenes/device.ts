import { gamepad, homeButton, ringAround } from "../figure/gamepad";
import { poses } from "../figure/poses";
import { floor, routerOnStand } from "../figure/props";
import { robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import type { Point } from "../figure/vectors";
import { growth, standing } from "../framing";
import { arc, fadeEdges, sheet, stroke } from "../paint";
import { forEachLine, sceneOf, type Line, type Picture, type Pictures } from "../picture";
import { measuringRings, studio } from "../stage";

const startView = { yaw: 0, pitch: 5, scale: 296, look: [0, 0.8, 0], x: 640, y: 396 } as const;
const startPlace = { centre: [640, 356], radius: 236 } as const;

/** A robot of each product line waves to the user, above the button that adds a robot. */
const start: Picture = {
  width: 1280,
  height: 800,
  density: 1.5,
  light: () => studio("zefra", startPlace) + drawScene(startView, floor(1.8, 0.3)),
  draw: () => {
    const robots = [
      robot("zefra", poses.wave, { at: [-0.42, -0.1] }),
      robot("pemko", poses.waveLeft, { at: [0.42, 0.1] }),
    ];
    return measuringRings("zefra", startPlace) + drawScene(startView, robots);
  },
};

/** The left half of a screen. It fades into the right half. */
function join(line: Line): Picture {
  const view = { yaw: -20, pitch: 5, ...standing(line, 346), x: 290, y: 440 };
  const place = { centre: [300, 396], radius: 220, width: 640 } as const;
  const veil = [
    [0, "#0A0B0F", 0],
    [0.6, "#0A0B0F", 0.7],
    [1, "#0A0B0F"],
  ] as const;
  return {
    width: 640,
    height: 800,
    density: 1.5,
    light: () => studio(line, place) + drawScene(view, floor(1.1)) + sheet([400, 0, 240, 800], veil, [0, 0], [1, 0]),
    draw: () => measuringRings(line, place) + drawScene(view, robot(line, poses.ready)),
  };
}

const waves = (centre: Point, radii: number[], colour: string, width: number) =>
  radii.map((radius) => stroke(arc(centre, radius, 225, 315), { colour, width })).join("");

/** The robot next to the router that it will connect to. */
function network(line: Line): Picture {
  const { scale, look } = standing(line, 150);
  const view = { yaw: -16, pitch: 6, scale, look, x: 190, y: 150 };
  const height = line === "zefra" ? 0.74 : 0.56;
  const draw = () => {
    const scene = [
      drawScene(
        view,
        floor(1.2),
        routerOnStand(0.98 / growth[line], height),
        robot(line, poses.ready, { at: [-0.16, 0] }),
      ),
      waves([326, 118], [20, 36, 52], "#F5F5F5", 4.5),
      `<circle cx="326" cy="116" r="4.5" fill="#F5F5F5"/>`,
    ];
    return fadeEdges(480, 300, 14, scene.join(""));
  };
  return { width: 480, height: 300, draw };
}

const noWifi: Picture = {
  width: 128,
  height: 128,
  draw: () => {
    const disc = `<circle cx="64" cy="64" r="56" fill="#1E2026" stroke="#373B45" stroke-width="1.5"/>`;
    const dot = `<circle cx="64" cy="86" r="5" fill="#60687F"/>`;
    return (
      disc +
      waves([64, 86], [17, 31, 45], "#60687F", 5) +
      dot +
      stroke("M40 92L88 40", { colour: "#1E2026", width: 12 }) +
      stroke("M40 92L88 40", { colour: "#82889A", width: 4 })
    );
  },
};

export const device: Pictures = {
  start,
  ...forEachLine("join", join),
  ...forEachLine("choice", (line) =>
    sceneOf(240, 300, { yaw: -18, pitch: 5, scale: 152, look: [0, 0.86, 0] }, floor(0.78), robot(line, poses.stand)),
  ),
  ...forEachLine("network", network),
  "no-wifi": noWifi,
  gamepad: sceneOf(500, 290, { yaw: 0, pitch: 62, scale: 268, look: [0, 0, 0.15] }, gamepad(), ringAround(homeButton)),
};
