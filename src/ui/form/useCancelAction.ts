import type { MouseEvent } from "react";
import { useLeaveScreen } from "../routing/useLeaveScreen";

export type CancelProps = {
  /** Replaces the whole default handler. */
  closeAction?: (event: MouseEvent<HTMLButtonElement>) => void;
  /** Called in place of going one step back. */
  onCancel?: () => void;
};

/** The click handler of a form's Cancel button. */
export function useCancelAction({ closeAction, onCancel }: CancelProps) {
  const { goBackOr } = useLeaveScreen();
  return (event: MouseEvent<HTMLButtonElement>) => {
    if (closeAction) return closeAction(event);
    event.preventDefault();
    if (onCancel) onCancel();
    else goBackOr("/");
  };
}
