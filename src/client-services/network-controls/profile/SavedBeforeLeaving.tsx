import { type MouseEvent, type ReactNode, use } from "react";
import { LegacyFormContext } from "~/ui/older/form/LegacyFormContext";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

type Props = {
  hasChanges(values: Record<string, unknown>): boolean;
  /** Gets the address of the link right before the form is submitted. */
  onLeaveFor(address: string): void;
  children: ReactNode;
};

/** Around links of a form that lead on to another one: what has been changed is saved before a link is followed. */
export function SavedBeforeLeaving({ hasChanges, onLeaveFor, children }: Props) {
  const { inputs = {}, isComplete } = use(LegacyFormContext);
  const { enqueueErrorSnackbar } = useSnackbar();

  function saveFirst(event: MouseEvent) {
    const link = (event.target as Element).closest("a[href]");
    // With one of these keys it opens beside this page, which stays as it is.
    if (!link || event.ctrlKey || event.metaKey || event.shiftKey) return;
    if (!hasChanges(Object.fromEntries(Object.entries(inputs).map(([name, { value }]) => [name, value])))) return;
    event.preventDefault();
    if (!isComplete) return void enqueueErrorSnackbar("The profile can't be saved without a name and a device.");
    onLeaveFor(link.getAttribute("href")?.replace(/^#/, "") ?? "");
    link.closest("form")?.requestSubmit();
  }

  return (
    <div style={{ display: "contents" }} onClickCapture={saveFirst}>
      {children}
    </div>
  );
}
