import { EmptyState } from "@/core/views/waiting/EmptyState";

type TaskContentProps = {
  /** The task to select first. */
  initialHref?: string;
  /** Told while a task that was started here runs: the console must not be left then. */
  onRunningChange: (isRunning: boolean) => void;
};

/** The place of the robot's smart tasks. */
export const TaskContent = (_: TaskContentProps) => <EmptyState style={{ backgroundColor: "transparent" }} />;
