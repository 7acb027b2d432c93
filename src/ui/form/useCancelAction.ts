import type { MouseEvent } from "react";
import { useNavigate } from "react-router";

export type CancelProps = {
  /** Replaces the whole default handler. */
  closeAction?: (event: MouseEvent<HTMLButtonElement>) => void;
  /** Called in place of going one step back. */
  onCancel?: () => void;
};

/** The click handler of a form's Cancel button. */
export function useCancelAction({ closeAction, onCancel }: CancelProps) {
  const navigate = useNavigate();
  return (event: MouseEvent<HTMLButtonElement>) => {
    if (closeAction) return closeAction(event);
    event.preventDefault();
    if (onCancel) onCancel();
    else navigate(-1);
  };
}
