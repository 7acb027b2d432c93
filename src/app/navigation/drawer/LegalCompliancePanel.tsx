/*
 * Ends the dealer menu with a row that unfolds two legal documents and shows the chosen one in a
 * dialog. `useConsents` owns the dialog's state and the click handlers; this component holds just
 * whether the list is unfolded. Clicking a document fills `dialog`, whose first entry then brings
 * in `DialogHost`.
 */
import KeyboardArrowDown from "@mui/icons-material/KeyboardArrowDown";
import KeyboardArrowUp from "@mui/icons-material/KeyboardArrowUp";
import ButtonBase from "@mui/material/ButtonBase";
import Divider from "@mui/material/Divider";
import { styled } from "@mui/material/styles";
import { use, useState } from "react";
import { useConsents } from "~/auth/terms/useConsents";
import { LoadsLater } from "~/ui/feedback/LoadsLater";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { NavigationDrawerContext } from "../NavigationDrawerContext";

/**
 * Behind a dynamic import because few visits to the menu open a document; it is rendered only once
 * `dialog[0]` is set.
 */
const DialogHost = lazyScreen(() => import("~/ui/dialogs/registry/DialogHost"), "DialogHost");

const Row = styled(ButtonBase)({
  justifyContent: "space-between",
  width: "100%",
  minHeight: 40,
  padding: "0 20px",
  font: "inherit",
  fontSize: "0.8125rem",
  fontWeight: 400,
  whiteSpace: "nowrap",
  "&.document": { minHeight: 34, paddingLeft: 32, opacity: 0.5, "&:hover, &:focus-visible": { opacity: 1 } },
});

/**
 * One element used twice, above and below the panel; React elements are immutable, so sharing it
 * is fine.
 */
const divider = <Divider sx={{ borderColor: "rgba(255, 255, 255, 0.12)" }} />;

// The panel ends the menu, which a phone scrolls: it would open out of sight.
const bringIntoView = (documents: HTMLElement | null) => documents?.scrollIntoView({ block: "nearest" });

export function LegalCompliancePanel() {
  const { open } = use(NavigationDrawerContext);
  // Outlives a collapse as long as the menu stays mounted, so an unfolded list is unfolded again
  // on reopening. The scrolling ref is a module constant, so React calls it when the list mounts
  // and not again on later renders.
  const [isExpanded, setIsExpanded] = useState(false);
  const { dialog, onCloseDialog, isLoading, contentDialog, onClickTermsOfService, onClickPrivacyPolicy } = useConsents();
  // Must stay below the hooks, which React needs in the same order on each render. A closed drawer
  // has no room for the rows, and the dialog goes with them.
  if (!open) return null;

  return (
    <>
      {divider}
      <Row aria-expanded={isExpanded} aria-controls="legal-compliance-panel" onClick={() => setIsExpanded(!isExpanded)}>
        Legal & Compliance
        {isExpanded ? <KeyboardArrowUp fontSize="small" /> : <KeyboardArrowDown fontSize="small" />}
      </Row>
      <div id="legal-compliance-panel">
        {isExpanded && (
          <div ref={bringIntoView}>
            <Row className="document" onClick={onClickTermsOfService}>
              Terms of Use
            </Row>
            <Row className="document" onClick={onClickPrivacyPolicy}>
              Privacy Policy
            </Row>
          </div>
        )}
      </div>
      {divider}
      <LoadsLater>
        {dialog[0] && <DialogHost dialog={dialog} closeDialog={onCloseDialog} isLoading={isLoading} {...contentDialog} />}
      </LoadsLater>
    </>
  );
}
