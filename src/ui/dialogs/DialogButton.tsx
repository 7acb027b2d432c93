import Button, { type ButtonProps } from "@mui/material/Button";
import { useAutoFocus } from "./useAutoFocus";

/** A button whose `autoFocus` holds inside a dialog. */
export function DialogButton({ autoFocus = false, ...props }: ButtonProps) {
  return <Button ref={useAutoFocus<HTMLButtonElement>(autoFocus)} {...props} />;
}
