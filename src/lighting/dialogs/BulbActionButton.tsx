/*
 * Couples a button with the dialog it opens and keeps the open state to itself. The caller
 * supplies a function that builds the dialog around a close callback.
 */
import Button, { type ButtonProps } from "@mui/material/Button";
import Grid from "@mui/material/Grid";
import { type ReactNode, useState } from "react";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { BulbDialogWindow } from "./BulbDialogForm";

type Props = Pick<ButtonProps, "color" | "disabled" | "startIcon" | "variant"> & {
  buttonTitle?: string;
  /**
   * Called just while the dialog is open, so its content mounts afresh on each opening and loses
   * its state on closing.
   */
  dialogElement(handleClose: () => void): ReactNode;
  idPrefix?: string;
  justifyContent?: string;
  margin?: number | string;
  noBorder?: boolean;
  onClick?(): void;
  /** Its width in twelfths, inside a grid container. */
  xs?: number;
};

/** A button with the dialog that it opens. */
export function BulbActionButton({
  buttonTitle = "",
  dialogElement,
  idPrefix = "",
  justifyContent = "center",
  margin = 1,
  noBorder = false,
  onClick,
  startIcon,
  variant = "text",
  xs = 12,
  ...button
}: Props) {
  const [isOpen, setIsOpen] = useState(false);
  const isPhone = useIsBelow("sm");
  // A phone shows the icon alone, but a button without an icon keeps its title there. The title is
  // the aria-label in both cases, so the icon still has a name.
  const showsIconOnly = isPhone && Boolean(startIcon);
  const close = () => setIsOpen(false);

  return (
    <Grid size={{ xs }} sx={{ display: "flex", flex: "none", justifyContent, margin, "&&": { width: "auto" } }}>
      <Button
        {...button}
        id={idPrefix ? `${idPrefix}_bulb-button` : "bulb-button"}
        size="small"
        variant={variant}
        aria-label={buttonTitle}
        startIcon={!showsIconOnly && startIcon}
        sx={{
          whiteSpace: "nowrap",
          border: isPhone || noBorder ? 0 : "1px solid",
          ...(variant === "contained" && { borderColor: "transparent" }),
        }}
        onClick={() => {
          // The caller's handler runs before the dialog opens, which lets it prepare state first,
          // such as clearing a field.
          onClick?.();
          setIsOpen(true);
        }}
      >
        {showsIconOnly ? startIcon : buttonTitle}
      </Button>
      {isOpen && <BulbDialogWindow onClose={close}>{dialogElement(close)}</BulbDialogWindow>}
    </Grid>
  );
}
