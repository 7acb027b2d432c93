/*
 * Offers two ways to tell the user something behind one signature: a snackbar that hides after
 * four seconds, or a list in state for the page to draw. Code that reports through an
 * AddStatusMessage need not know which of the two it was given.
 */
import { useState } from "react";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

type MessageType = "error" | "success" | "warning" | "info";

export type ControllerStatusMessage = { type: MessageType; message: string; timestamp: number };

export type AddStatusMessage = (type: MessageType, message: string, asSnackbar?: boolean) => void;

export function useStatusSnackbar(): AddStatusMessage {
  const { enqueueSnackbar } = useSnackbar();
  return (variant, message) => void enqueueSnackbar(message, { variant, autoHideDuration: 4000, preventDuplicate: true });
}

/** What a set-up has reported so far, each message once. */
export function useStatusMessages() {
  const showSnackbar = useStatusSnackbar();
  const [statusMessages, setStatusMessages] = useState<ControllerStatusMessage[]>([]);

  const addStatusMessage: AddStatusMessage = (type, message, asSnackbar = false) => {
    if (asSnackbar) return showSnackbar(type, message);
    const added = { type, message, timestamp: Date.now() };
    // Type and text decide what is a duplicate, not the time. Working from the listed value keeps
    // messages added in quick succession, and handing back the same array adds nothing.
    setStatusMessages((listed) => (listed.some((one) => one.type === type && one.message === message) ? listed : [...listed, added]));
  };

  return { statusMessages, addStatusMessage, clearStatusMessages: () => setStatusMessages([]) };
}
