import { styled } from "@mui/material/styles";
import { useDocumentTitle } from "./useDocumentTitle";

const UnseenHeading = styled("h1")({ position: "absolute", width: 1, height: 1, overflow: "hidden", clipPath: "inset(50%)" });

/** Names a screen that draws no `PageTitle`, for the browser's tab and for screen readers. */
export function ScreenName({ children }: { children: string }) {
  useDocumentTitle(children);
  return <UnseenHeading>{children}</UnseenHeading>;
}
