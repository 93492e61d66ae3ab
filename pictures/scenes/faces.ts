import { sheet, softLight, stroke } from "../paint";
import type { Picture, Pictures } from "../picture";

type Person = {
  skin: string;
  hair: string;
  style: "short" | "long" | "bun" | "bald" | "bob" | "curly";
  coat: string;
  ground: string;
  glasses?: boolean;
  beard?: boolean;
};

/** A guest of the museum, as the robot has stored their face. */
function portrait({ skin, hair, style, coat, ground, glasses, beard }: Person): Picture {
  const draw = () => {
    const shade = (colour: string, opacity = 1) => `fill="${colour}" opacity="${opacity}"`;
    const back = {
      short: "",
      bald: "",
      long: `<path d="M47 78C43 40 60 28 90 28s47 12 43 50c-1 22 4 46 8 62H39c4-16 9-40 8-62Z" ${shade(hair)}/>`,
      bob: `<path d="M49 80C45 42 62 28 90 28s45 14 41 52c0 14 2 24 4 32H45c2-8 4-18 4-32Z" ${shade(hair)}/>`,
      bun: `<circle cx="90" cy="22" r="15" ${shade(hair)}/>`,
      curly: [50, 62, 78, 96, 112, 126, 132, 48, 134]
        .map((x, i) => `<circle cx="${x}" cy="${[62, 44, 34, 32, 40, 54, 72, 80, 86][i]}" r="17" ${shade(hair)}/>`)
        .join(""),
    }[style];
    const fringe = {
      short: `<path d="M55 78c-4-30 8-46 36-46s39 16 34 46c-4-12-8-18-14-22-14 3-30 2-42-2-7 5-11 13-14 24Z" ${shade(hair)}/>`,
      long: `<path d="M55 84c-3-34 8-50 36-50 27 0 38 16 34 50-3-18-12-28-26-34-10 10-30 14-44 34Z" ${shade(hair)}/>`,
      bob: `<path d="M55 84c-3-34 8-50 35-50s38 16 35 50c-2-12-5-18-8-22H63c-3 4-6 10-8 22Z" ${shade(hair)}/>`,
      bun: `<path d="M55 76c-3-28 8-44 35-44s38 16 35 44c-5-14-16-24-35-24s-30 10-35 24Z" ${shade(hair)}/>`,
      curly: `<path d="M56 74c0-24 10-38 34-38s34 14 34 38c-6-10-14-16-34-16s-28 6-34 16Z" ${shade(hair)}/>`,
      bald: `<path d="M55 84c-2-6-2-12-1-18 3 4 4 10 4 16ZM125 84c2-6 2-12 1-18-3 4-4 10-4 16Z" ${shade(hair)}/>`,
    }[style];
    return [
      sheet(
        [0, 0, 180, 180],
        [
          [0, ground],
          [1, "#1E2026"],
        ],
      ),
      softLight([120, 50], 120, "#FFFFFF", 0.16),
      back,
      `<path d="M16 184c2-34 24-44 52-50h44c28 6 50 16 52 50Z" ${shade(coat)}/>`,
      `<path d="M74 112h32v24c-4 10-28 10-32 0Z" ${shade(skin)}/><path d="M74 118c8 10 24 10 32 0v10c-8 8-24 8-32 0Z" ${shade("#000000", 0.16)}/>`,
      `<path d="M68 134l22 26 22-26 8 3-30 40-30-40Z" ${shade("#F5F5F5", 0.85)}/>`,
      `<ellipse cx="90" cy="82" rx="35" ry="43" ${shade(skin)}/>`,
      `<path d="M90 39c24 0 35 19 35 43s-14 43-35 43c14-8 22-22 22-43S104 47 90 39Z" ${shade("#000000", 0.08)}/>`,
      beard
        ? `<path d="M55 86c2 30 14 40 35 40s33-10 35-40c-3 10-8 14-16 14-6-4-32-4-38 0-8 0-13-4-16-14Z" ${shade(hair, 0.9)}/>`
        : "",
      fringe,
      stroke("M68 72q7-5 14-1M98 71q7-4 14 1", {
        colour: hair === "#D9DEE8" ? "#9AA0AE" : "#2A211D",
        width: 2.6,
        opacity: 0.75,
      }),
      `<ellipse cx="75" cy="82" rx="3.4" ry="4" fill="#1B1512"/><ellipse cx="105" cy="82" rx="3.4" ry="4" fill="#1B1512"/><circle cx="76.2" cy="80.6" r="1.1" fill="#FFFFFF"/><circle cx="106.2" cy="80.6" r="1.1" fill="#FFFFFF"/>`,
      stroke("M90 84q-4 9 1 11", { colour: "#000000", width: 2, opacity: 0.22 }),
      stroke("M79 105q11 8 22 0", { colour: "#7A3328", width: 2.8, opacity: 0.85 }),
      glasses
        ? stroke("M64 82a11 11 0 1 0 22 0a11 11 0 1 0-22 0M94 82a11 11 0 1 0 22 0a11 11 0 1 0-22 0M86 81q4-3 8 0", {
            colour: "#20242E",
            width: 2.4,
          })
        : "",
    ].join("");
  };
  return { width: 180, height: 180, density: 1, draw };
}

const people: Person[] = [
  { skin: "#E3B08F", hair: "#3A2A22", style: "long", coat: "#374B6B", ground: "#56678A" },
  { skin: "#8A5A3E", hair: "#17120F", style: "short", coat: "#D5DCE8", ground: "#3F6B66", beard: true },
  { skin: "#F0C9AE", hair: "#D9DEE8", style: "bald", coat: "#2B2F38", ground: "#6B5F56", glasses: true },
  { skin: "#EBC19E", hair: "#15161C", style: "bob", coat: "#7A3B46", ground: "#4D5B74" },
  { skin: "#D9A07A", hair: "#1C1714", style: "short", coat: "#1F3D5C", ground: "#70798C", glasses: true },
  { skin: "#6E4630", hair: "#120E0C", style: "curly", coat: "#C07A45", ground: "#45566E" },
  { skin: "#F2CDB4", hair: "#B5663A", style: "bun", coat: "#2F5D50", ground: "#5E5570" },
  { skin: "#E8B998", hair: "#6B4A33", style: "short", coat: "#4A4E5A", ground: "#3E5F7D", beard: true },
];

export const faces: Pictures = Object.fromEntries(people.map((person, i) => [`face-${i + 1}`, portrait(person)]));
