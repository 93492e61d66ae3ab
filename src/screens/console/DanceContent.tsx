import type { RefObject } from "react";

import { EmptyState } from "@/core/views/waiting/EmptyState";

type DanceContentProps = {
  /** The work to show first. */
  initialSource?: string;
  initialId?: string;
  /** Holds what pauses the preview, while there is one. */
  pausePreviewRef: RefObject<(() => void) | null>;
};

/** The place of the works that the robot can perform. */
export const DanceContent = (_: DanceContentProps) => <EmptyState style={{ backgroundColor: "transparent" }} />;
