import { styled } from "@mui/material/styles";
import { RestingForm } from "../form/Resting";

/** For a form around a dialog's content and actions: the content still scrolls by itself, and the actions stay in sight. */
export const scrollingForm = { display: "flex", flexDirection: "column", minHeight: 0 } as const;

export const DialogForm = styled(RestingForm)({
  ...scrollingForm,
  ".MuiDialogTitle-root + & > .MuiDialogContent-root": { paddingTop: 0 },
});
