/*
 * Draws its text as a centred `h1` and makes it the document's title too, so `children` must be a
 * string.
 */
import Typography, { type TypographyProps } from "@mui/material/Typography";
import { useDocumentTitle } from "~/ui/page/useDocumentTitle";

export function StepHeading(props: Pick<TypographyProps<"h1">, "ref" | "tabIndex"> & { children: string }) {
  useDocumentTitle(props.children);
  return <Typography variant="h4" component="h1" sx={{ textAlign: "center", textWrap: "balance", outline: "none" }} {...props} />;
}
