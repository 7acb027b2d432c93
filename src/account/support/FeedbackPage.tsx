/*
 * Shows the page for feature requests, whose board and changelog are drawn by the widget's script
 * into elements rendered here. React supplies an empty div and a button, and a layout effect then
 * hands them to the board module. The board area appears only when its settings are filled.
 */
import Chat from "@mui/icons-material/Chat";
import Button from "@mui/material/Button";
import GlobalStyles from "@mui/material/GlobalStyles";
import Stack from "@mui/material/Stack";
import { useLayoutEffect, useRef } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { Logo } from "~/ui/brand/Logo";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageTitle } from "~/ui/page/PageTitle";
import { hasBoard, hasChangelog, showBoard, showChangelog } from "./feedbackBoard";
import { ContactSupportPanel } from "./older/ContactSupportPanel";

// The widget adds its changelog to the document, where a phone's status bar would cover it.
const changelogFrameStyle = { "iframe[data-feedback-changelog-frame]": { marginTop: "env(safe-area-inset-top)" } };

export function FeedbackPage() {
  // Until the flags are ready the contact panel stays away, so that it can't flash up and vanish
  // again once the flag turns out to be on.
  const [hasSupportInNavigation, areFlagsReady] = useSplitTreatment(FeatureFlag.leftNavigationChanges);
  return (
    <BaseLayout page="Feedback">
      <Stack sx={{ gap: 3, py: 3 }}>
        <PageTitle title="Feature Requests" IconComponent={Chat} />
        {areFlagsReady && !hasSupportInNavigation && <ContactSupportPanel />}
        {hasBoard() && <BoardArea />}
      </Stack>
    </BaseLayout>
  );
}

function BoardArea() {
  const board = useRef<HTMLDivElement>(null);
  const changelogButton = useRef<HTMLButtonElement>(null);

  // Refs are filled before layout effects run, so both elements can be handed over here. The empty
  // dependency list makes this happen at mount, and the sign-on token is read at that moment.
  useLayoutEffect(() => {
    if (board.current) showBoard(board.current, sessionStorage.getItem("cannyToken"));
    // The ref is null when the changelog has no settings, as the button is then not rendered.
    if (changelogButton.current) showChangelog(changelogButton.current);
  }, []);

  return (
    <div>
      <GlobalStyles styles={changelogFrameStyle} />
      <Stack direction="row" sx={{ alignItems: "center", gap: 3, pb: 2, mb: 3, borderBottom: 1, borderColor: "divider" }}>
        <div role="img" aria-label="Velmora Logo">
          <Logo />
        </div>
        {hasChangelog() && (
          <Button ref={changelogButton} variant="text">
            Changelog
          </Button>
        )}
      </Stack>
      <div ref={board} data-testid="canny" />
    </div>
  );
}
