import type { DialogResult } from "./DialogRecord";

/** For callers that only need yes or no: `if (!(await isConfirmed(open({ variant: "confirm" })))) return;` */
export function isConfirmed(answer: Promise<DialogResult>): Promise<boolean> {
  return answer.then(
    () => true,
    () => false,
  );
}
