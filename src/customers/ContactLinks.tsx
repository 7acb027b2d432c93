/*
 * Shows a phone number or an email as a link that can stand inside a clickable row, and draws
 * nothing where there is no usable value.
 */
import Link, { type LinkProps } from "@mui/material/Link";
import { mailtoAddress } from "~/services/session/addresses";
import { formatPhoneInternational, isUsablePhone, toTelLink } from "./customerPhone";

export function PhoneLink({ phone, ...props }: LinkProps & { phone?: string }) {
  // A leftover dial code such as "+1" has only two characters and is dropped here.
  if (!isUsablePhone(phone)) return null;
  return (
    <ContactLink href={toTelLink(phone)} {...props}>
      {formatPhoneInternational(phone)}
    </ContactLink>
  );
}

export function EmailLink({ email, ...props }: LinkProps & { email?: string }) {
  if (!email) return null;
  return (
    <ContactLink href={mailtoAddress(email)} target="_blank" rel="noreferrer" {...props}>
      {email}
    </ContactLink>
  );
}

/** Following it does not open the row in which it stands. */
function ContactLink(props: LinkProps) {
  // The props are spread last, so a caller's own onClick replaces the one that stops the click
  // from reaching the row.
  return <Link noWrap color="inherit" sx={{ fontWeight: 400 }} onClick={(event) => event.stopPropagation()} {...props} />;
}
