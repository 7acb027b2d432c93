import ButtonBase, { type ButtonBaseProps } from "@mui/material/ButtonBase";
import Link from "@mui/material/Link";
import type { MouseEvent } from "react";

export type ShowDocument = (event: MouseEvent) => void;

/** A label may hold no button element beside its own control. */
function InlineButton(props: ButtonBaseProps<"span">) {
  return <ButtonBase component="span" disableRipple {...props} />;
}

const inRunningText = { display: "inline", verticalAlign: "baseline", "&:focus-visible": { outline: "2px solid", outlineOffset: 2 } };

/** The name of a document in the label of a consent's checkbox. */
export function DocumentButton({ onShow, children }: { onShow: ShowDocument; children: string }) {
  function showWithoutTicking(event: MouseEvent) {
    event.preventDefault();
    onShow(event);
  }

  return (
    <Link component={InlineButton} aria-haspopup="dialog" onClick={showWithoutTicking} sx={inRunningText}>
      {children}
    </Link>
  );
}
