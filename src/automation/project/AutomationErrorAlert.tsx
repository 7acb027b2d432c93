/*
 * Shows a failed load of the controllers and lets the user retry it.
 */
import { ReadFailure } from "~/ui/feedback/ReadFailure";

export function AutomationErrorAlert({ show, onRetry }: { show: boolean; onRetry(): void }) {
  return show && <ReadFailure text="The automation controllers could not be loaded." onReload={onRetry} />;
}
