/*
 * Lays out the popover shared by the filter menu and the column menu: a title, the caller's fields
 * and the Cancel, Reset and Apply buttons. It holds no state; the caller keeps the draft and
 * mounts this component only while there is one.
 */
import Button from "@mui/material/Button";
import Popover from "@mui/material/Popover";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { belowRight } from "~/ui/menus/belowRight";

type Props = {
  anchor: HTMLElement;
  title: string;
  /**
   * The title's id also names the dialog for screen readers.
   */
  ids: Record<"title" | "cancel" | "reset" | "apply", string>;
  onReset: () => void;
  onApply: () => void;
  /**
   * Must unmount this component, because the popover is rendered as permanently open. Cancel,
   * Escape and a click outside come here without applying anything.
   */
  onClose: () => void;
  children: ReactNode;
};

/** Choices that count only once they are applied. Each of its buttons closes it. */
export function ToolbarMenu({ anchor, title, ids, onReset, onApply, onClose, children }: Props) {
  // Wraps Reset and Apply. If the action throws, onClose is not reached and the menu stays open.
  const andClose = (action: () => void) => () => {
    action();
    onClose();
  };
  return (
    <Popover
      open
      anchorEl={anchor}
      {...belowRight}
      slotProps={{ paper: { role: "dialog", "aria-labelledby": ids.title, sx: { width: { xs: "calc(100vw - 32px)", sm: 400 } } } }}
      onClose={onClose}
    >
      <Stack spacing={3} sx={{ p: 3 }}>
        <Typography id={ids.title} variant="h3" component="h2">
          {title}
        </Typography>
        {children}
        <Stack direction="row" sx={{ gap: 1 }}>
          <Button id={ids.cancel} variant="text" sx={{ mr: "auto" }} onClick={onClose}>
            Cancel
          </Button>
          <Button id={ids.reset} variant="text" onClick={andClose(onReset)}>
            Reset
          </Button>
          <Button id={ids.apply} onClick={andClose(onApply)}>
            Apply
          </Button>
        </Stack>
      </Stack>
    </Popover>
  );
}
