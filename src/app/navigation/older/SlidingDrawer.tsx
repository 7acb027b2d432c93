/*
 * Slides a modal panel over the page and keeps its children mounted while it is closed. One class,
 * set from the open prop, drives the wrapper, the mask and the panel together, and each way of
 * closing ends in the caller's callback.
 */
import Box from "@mui/material/Box";
import FocusTrap from "@mui/material/Unstable_TrapFocus";
import { createContext, type ReactNode, useEffect, useMemo } from "react";
import { onBackButton } from "~/services/phone/backButton";
import { classNames } from "~/ui/theme/namedTokens";
import { type DrawerPlacement, drawerStyles } from "./drawerStyles";

/** The handle of the drawer that an entry stands in; nothing outside one. */
const DrawerContext = createContext<{ close: () => void } | undefined>(undefined);

/**
 * Padding keeps the content clear of notches and system bars; with border-box sizing it is taken
 * out of the panel's height instead of added to it.
 */
const safeArea = { pt: "env(safe-area-inset-top)", pb: "env(safe-area-inset-bottom)", boxSizing: "border-box" };

type Props = { open: boolean; onClose: () => void; label: string; anchor?: DrawerPlacement; children: ReactNode };

/** The older navigation's drawer over the page. The mask, Escape and the phone's back button close it. */
export function SlidingDrawer({ open, onClose, label, anchor = "left", children }: Props) {
  // Entries reading the context render again only when onClose changes, not on each render of the
  // drawer.
  const handle = useMemo(() => ({ close: onClose }), [onClose]);
  // Listens only while open. What the registration returns serves as the effect's cleanup, so a
  // new onClose replaces the old one.
  useEffect(() => (open ? onBackButton(onClose) : undefined), [open, onClose]);

  const state = open ? "open" : undefined;
  // The closed drawer is still in the page, so inert and aria-hidden keep its entries from the
  // keyboard and from screen readers.
  return (
    <Box className={state} sx={[drawerStyles.wrapper, { height: "100%" }]} inert={!open} aria-hidden={!open}>
      <Box className={state} sx={drawerStyles.mask} onClick={onClose} />
      <FocusTrap open={open}>
        <Box
          role="dialog"
          aria-modal
          aria-label={label}
          tabIndex={-1}
          className={classNames("drawerOld", `anchor-${anchor}`, state)}
          onKeyDown={(event) => event.key === "Escape" && onClose()}
          sx={[drawerStyles.drawer, safeArea]}
        >
          <Box sx={drawerStyles.contentOld}>
            <DrawerContext value={handle}>{children}</DrawerContext>
          </Box>
        </Box>
      </FocusTrap>
    </Box>
  );
}
