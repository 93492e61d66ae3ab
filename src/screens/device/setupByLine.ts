import choicePemko from "@/assets/device/choice-pemko.webp";
import choiceZefra from "@/assets/device/choice-zefra.webp";
import joinPemkoLight from "@/assets/device/join-pemko-light.webp";
import joinPemko from "@/assets/device/join-pemko.webp";
import joinZefraLight from "@/assets/device/join-zefra-light.webp";
import joinZefra from "@/assets/device/join-zefra.webp";
import networkPemko from "@/assets/device/network-pemko.webp";
import networkZefra from "@/assets/device/network-zefra.webp";
import { productLines } from "@/core/robotTypes";

/** What the setup shows for each product line. */
export const setupByLine = {
  zefra: {
    ...productLines.zefra,
    choice: choiceZefra,
    join: { picture: joinZefra, light: joinZefraLight },
    network: networkZefra,
  },
  pemko: {
    ...productLines.pemko,
    choice: choicePemko,
    join: { picture: joinPemko, light: joinPemkoLight },
    network: networkPemko,
  },
} as const;
