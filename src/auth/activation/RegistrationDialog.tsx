/*
 * Tells the user how a registration ended and decides where closing the dialog leads. Success and
 * expiry leave the page, replacing its history entry, whereas failure only calls `onBackToForm`,
 * on which the pages clear their outcome and leave the form in place. `isLegacy` changes the ids
 * and the expired case.
 */
import { useNavigate } from "react-router";
import { RoutePath } from "~/services/session/RoutePath";
import { MessageDialog } from "../MessageDialog";

/**
 * Shown by both registration pages when the read failed without the link being refused.
 */
export const DETAILS_UNREAD = "Your account could not be read. Please verify you are online.";

export type RegistrationOutcome = "registered" | "failed" | "expired";

type Props = { outcome: RegistrationOutcome; isLegacy?: boolean; onBackToForm: () => void };

export function RegistrationDialog({ outcome, isLegacy = false, onBackToForm }: Props) {
  const navigate = useNavigate();
  // The link is used up: Back must not lead to it again.
  const toLogin = () => navigate(RoutePath.login, { replace: true });
  // Prefix for the ids of title and description, for example `alert-dialog-title` on the older
  // page.
  const id = isLegacy ? "alert-dialog" : "register-user-dialog";

  // `text` becomes the dialog's content; the title and the close handler are passed on as props.
  const { text, ...message } = {
    registered: { title: "Registration Complete", text: "Your Velmora signup is complete, and you may now log in.", onClose: toLogin },
    failed: { title: "Registration Failed", text: "Unable to complete registration. Please try again.", onClose: onBackToForm },
    expired: isLegacy
      ? { title: "Error", text: "The confirmation period has expired. Please try again", onClose: () => navigate("/", { replace: true }) }
      : { title: "Error", text: "The confirmation period has expired. Please try again.", onClose: toLogin },
  }[outcome];

  return (
    <MessageDialog {...message} titleId={`${id}-title`} descriptionId={`${id}-description`} buttonText="Ok">
      {text}
    </MessageDialog>
  );
}
