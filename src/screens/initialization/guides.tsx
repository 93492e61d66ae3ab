import { OffBoxStepOne, OffBoxStepTwo, OnBoxStepOne, OnBoxStepTwo } from "./boxSteps";
import { LyingStep } from "./LyingStep";
import { OffLiftingStepOne, OffLiftingStepTwo } from "./offLiftingSteps";
import { OnLiftingStepOne, OnLiftingStepTwo } from "./onLiftingSteps";

/** Hanging from a rack, flat on the ground, or in its packing box. */
export type Posture = "lifting" | "lying" | "box";

type GuideProps = { posture: Posture; step: 1 | 2; onNext: () => void };

export function TurnOn({ posture, step, onNext }: GuideProps) {
  if (posture === "lying") return <LyingStep type="turnOn" />;
  if (posture === "lifting") return step === 1 ? <OnLiftingStepOne onNext={onNext} /> : <OnLiftingStepTwo />;
  return step === 1 ? <OnBoxStepOne onNext={onNext} /> : <OnBoxStepTwo />;
}

export function TurnOff({ posture, step, onNext }: GuideProps) {
  if (posture === "lying") return <LyingStep type="turnOff" />;
  if (posture === "lifting") return step === 1 ? <OffLiftingStepOne onNext={onNext} /> : <OffLiftingStepTwo />;
  return step === 1 ? <OffBoxStepOne onNext={onNext} /> : <OffBoxStepTwo />;
}
