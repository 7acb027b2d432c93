import { type MouseEvent, type ReactNode, use } from "react";
import { useNavigate } from "react-router";
import { LegacyFormContext } from "~/ui/older/form/LegacyFormContext";
import { useDialogs } from "../../useDialogs";

type Props = { hasChanges(values: Record<string, unknown>): boolean; children: ReactNode };

/** Stands around the links of a form that lead on to another one. They save nothing, so they ask first when something was changed. */
export function AskBeforeLeaving({ hasChanges, children }: Props) {
  const { inputs = {} } = use(LegacyFormContext);
  const { confirm } = useDialogs();
  const navigate = useNavigate();

  async function ask(event: MouseEvent) {
    const address = (event.target as Element).closest("a[href]")?.getAttribute("href")?.replace(/^#/, "");
    // With one of these keys the link opens beside this page, which stays as it is.
    if (!address || event.ctrlKey || event.metaKey || event.shiftKey) return;
    if (!hasChanges(Object.fromEntries(Object.entries(inputs).map(([name, { value }]) => [name, value])))) return;
    event.preventDefault();
    const question = "Are you sure you want to leave? Your changes to this profile will be lost.";
    if (await confirm("Leave Without Saving?", question, { closeButtonContent: "Cancel" })) navigate(address);
  }

  return (
    <div style={{ display: "contents" }} onClickCapture={ask}>
      {children}
    </div>
  );
}
