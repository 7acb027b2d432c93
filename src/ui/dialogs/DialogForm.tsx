import { styled } from "@mui/material/styles";
import { RestingForm } from "../form/Resting";

/** A form around a dialog's content and actions, in which the content still scrolls by itself. */
export const DialogForm = styled(RestingForm)({
  display: "flex",
  flexDirection: "column",
  minHeight: 0,
  ".MuiDialogTitle-root + & > .MuiDialogContent-root": { paddingTop: 0 },
});
