/*
 * Centres a text and, when it has a label, a small button in the full height of its parent. It
 * keeps no state: what it shows and what a press does come from the caller.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { CSSProperties, ReactNode } from "react";

type Props = {
  text: ReactNode;
  /**
   * Without it no button is drawn, and the other button props have no effect.
   */
  btnText?: string;
  btnDisabled?: boolean;
  btnStartIcon?: ReactNode;
  btnEndIcon?: ReactNode;
  onBtnClick?: () => void;
  /**
   * Becomes the `data-testid`, not a DOM id, as `btnId` and `textId` do; an empty string gives the
   * default too.
   */
  containerId?: string;
  btnId?: string;
  textId?: string;
  /** Applied to the text. */
  style?: CSSProperties;
};

/** What a grid shows in place of rows. */
export function EmptyDataGrid({
  text,
  btnText,
  btnDisabled,
  btnStartIcon,
  btnEndIcon,
  onBtnClick,
  containerId,
  btnId,
  textId,
  style,
}: Props) {
  return (
    <Stack
      spacing={1}
      data-testid={containerId || "emptyDataGrid-container"}
      sx={{ height: "100%", alignItems: "center", justifyContent: "center" }}
    >
      <Typography component="div" data-testid={textId || "emptyDataGrid-text"} style={style} sx={{ mr: 1, textAlign: "center" }}>
        {text}
      </Typography>
      {btnText && (
        <Button
          size="small"
          data-testid={btnId || "emptyDataGrid-btn"}
          disabled={btnDisabled}
          startIcon={btnStartIcon}
          endIcon={btnEndIcon}
          onClick={onBtnClick}
        >
          {btnText}
        </Button>
      )}
    </Stack>
  );
}
