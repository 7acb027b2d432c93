import Link, { type LinkProps } from "@mui/material/Link";
import type { MouseEvent } from "react";
import { openExternal } from "~/services/phone/openExternal";

/** A page outside the application: in a new tab without referrer, or in the phone's own browser. */
export function ExternalLink({ href, ...props }: Omit<LinkProps, "onClick"> & { href: string }) {
  function open(event: MouseEvent) {
    event.preventDefault();
    openExternal(href);
  }
  return <Link href={href} target="_blank" rel="noreferrer" onClick={open} {...props} />;
}
