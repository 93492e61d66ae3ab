import choicePemko from "@/assets/device/choice-pemko.webp";
import choiceZefra from "@/assets/device/choice-zefra.webp";
import joinPemkoLight from "@/assets/device/join-pemko-light.webp";
import joinPemko from "@/assets/device/join-pemko.webp";
import joinZefraLight from "@/assets/device/join-zefra-light.webp";
import joinZefra from "@/assets/device/join-zefra.webp";
import networkPemko from "@/assets/device/network-pemko.webp";
import networkZefra from "@/assets/device/network-zefra.webp";
import { isZefraRobotType, ROBOT_PEMKO, ROBOT_ZEFRA_Q73 } from "@/core/robotTypes";

/** What the setup shows of each product line, and how it knows a robot of it by its type or id. */
export const lines = {
  zefra: {
    name: "Zefra",
    type: ROBOT_ZEFRA_Q73,
    has: isZefraRobotType,
    choice: choiceZefra,
    join: { picture: joinZefra, light: joinZefraLight },
    network: networkZefra,
  },
  pemko: {
    name: "Pemko",
    type: ROBOT_PEMKO,
    has: (id: string) => id.startsWith(ROBOT_PEMKO),
    choice: choicePemko,
    join: { picture: joinPemko, light: joinPemkoLight },
    network: networkPemko,
  },
} as const;
