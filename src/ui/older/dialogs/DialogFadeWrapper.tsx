import Fade from "@mui/material/Fade";
import Modal from "@mui/material/Modal";
import { styled } from "@mui/material/styles";
import type { ReactNode } from "react";
import { TEXT_ID, TITLE_ID } from "./DialogColumn";

const Layer = styled("div")({
  position: "fixed",
  inset: 0,
  display: "flex",
  overflowY: "auto",
  outline: 0,
  background: "rgba(0, 33, 48, 0.87)",
  // The dialog has no panel of its own, so the page's words would show between its lines.
  backdropFilter: "blur(6px)",
});

/** The dark layer of the older dialogs. It holds the focus; neither a click on it nor Escape closes anything. */
export function DialogFadeWrapper({ isOpen, children }: { isOpen: boolean; children: ReactNode }) {
  return (
    <Modal open={isOpen} hideBackdrop>
      <Fade in={isOpen} timeout={300}>
        <Layer role="dialog" aria-modal aria-labelledby={TITLE_ID} aria-describedby={TEXT_ID}>
          {children}
        </Layer>
      </Fade>
    </Modal>
  );
}
