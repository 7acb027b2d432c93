import Box, { type BoxProps } from "@mui/material/Box";
import { styled } from "@mui/material/styles";
import { type MouseEvent, useLayoutEffect, useRef } from "react";
import { openExternal } from "~/services/phone/openExternal";
import { sanitizeHtml } from "./sanitizeHtml";

const Document = styled(Box)(({ theme }) => ({
  // Inline styles stay, but can't lay anything over the application.
  contain: "paint",
  overflowX: "auto",
  overflowWrap: "break-word",
  "& h1": { lineHeight: 1.25 },
  "& h2, & h3": { marginTop: theme.spacing(4) },
  "& p": { color: "inherit", marginTop: theme.spacing(2) },
  "& li": { lineHeight: "1.5rem" },
  "& img": { maxWidth: "100%" },
  "& a:not([href])": { color: "inherit", fontWeight: "inherit" },
}));

/** Shows HTML that came from the service. Its links open outside the application, or scroll within the text. */
export function SanitizedHtml({ html, ...props }: { html: string | null | undefined } & Pick<BoxProps, "id" | "className" | "sx">) {
  const container = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => container.current?.replaceChildren(sanitizeHtml(html ?? "")), [html]);
  return <Document ref={container} onClick={followLink} {...props} />;
}

function followLink(event: MouseEvent<HTMLElement>) {
  const link = event.target instanceof Element ? event.target.closest("a[href]") : null;
  if (!link || !event.currentTarget.contains(link)) return;
  // Even a "#" link must not be followed: that part of the address is the application's route.
  event.preventDefault();
  const href = link.getAttribute("href") ?? "";
  if (href.startsWith("#")) findAnchor(event.currentTarget, href.slice(1))?.scrollIntoView({ block: "start" });
  else void openExternal(href);
}

function findAnchor(text: HTMLElement, fragment: string): Element | undefined {
  const anchor = [...text.querySelectorAll("[id], a[name]")].find((element) =>
    [element.id, element.getAttribute("name")].some((name) => name && (name === fragment || encodeURI(name) === fragment)),
  );
  return anchor ?? (["", "top"].includes(fragment) ? text : undefined);
}
