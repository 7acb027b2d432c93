import { hasUnfinishedWork } from "~/services/session/unfinishedWork";
import { isConfirmed } from "../dialogs/isConfirmed";
import { useDialogAsync } from "../dialogs/useDialogAsync";

/** For a change of whom the session speaks for, which loads all tabs anew: answers whether it may go on. */
export function useUnfinishedWorkQuestion() {
  const { open } = useDialogAsync();
  return async () => {
    if (!(await hasUnfinishedWork())) return true;
    const question = open({
      variant: "confirm",
      titleContent: "Lose unfinished work?",
      content: "An upload is still running, or another tab holds text that has not been saved. All tabs will reload if you continue.",
      confirmButtonContent: "Continue",
      closeButtonContent: "Cancel",
    });
    return isConfirmed(question);
  };
}
