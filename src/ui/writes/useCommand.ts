import { type ReactNode, useState } from "react";
import { failureKind, withLostAnswer } from "~/services/failure";
import { useFocusAfterwards } from "../form/Resting";
import { useSnackbar } from "../snackbar/useSnackbar";

type Command<Asked> = {
  /** Stands in `underWay` until the command has ended. Drawn over the read value, it outlasts any poll. */
  asked?: Asked;
  /** Must reject when it fails: end a mutation with `.unwrap()`. */
  send(): Promise<unknown>;
  success?: string;
  failure: string | ((failure: unknown) => ReactNode);
  /** How long either message stays, in milliseconds, where that is not the usual time. */
  autoHideDuration?: number;
  /** A `storedRecord`. After a success the command ends only when this has been read again. */
  thenRead?: { read(): Promise<unknown> };
};

/** Sends writes and tells how they went. Several may run at once. */
export function useCommand<Asked = never>() {
  const [running, setRunning] = useState<Command<Asked>[]>([]);
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  useFocusAfterwards(running.length);

  /** Answers whether the write succeeded, and never rejects. */
  async function run(command: Command<Asked>) {
    const { send, success, failure, thenRead, autoHideDuration } = command;
    const stay = autoHideDuration ? { autoHideDuration } : undefined;
    setRunning((commands) => [...commands, command]);
    try {
      await send();
      if (success) enqueueSuccessSnackbar(success, stay);
      // The write stands whether or not this answers, and `UnreadRecordNotice` says so.
      await thenRead?.read().catch(() => {});
      return true;
    } catch (reason) {
      // What never reached the service may be a slip of our own, which the message to the user doesn't tell.
      if (failureKind(reason) === "unsent") console.error(reason);
      const text = typeof failure === "string" ? failure : failure(reason);
      enqueueErrorSnackbar(typeof text === "string" ? withLostAnswer(text, reason) : text, stay);
      return false;
    } finally {
      setRunning((commands) => commands.filter((other) => other !== command));
    }
  }

  return {
    run,
    isBusy: running.length > 0,
    /** Oldest first: `underWay.at(-1) ?? read` is the value to show. */
    underWay: running.map(({ asked }) => asked).filter((asked) => asked !== undefined),
  };
}
