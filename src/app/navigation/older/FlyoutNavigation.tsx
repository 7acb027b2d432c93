/*
 * Builds the open form of the older navigation: a scrolling menu for dealers or operations staff,
 * a debug panel, and a footer with the version and the close button. It holds no open state of its
 * own but reports through setIsMenuOpen, which both the footer and the menu entries use.
 */
import ChevronLeft from "@mui/icons-material/ChevronLeft";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import { styled } from "@mui/material/styles";
import { SplitDebugPanel } from "~/app/shell/flag-tools/SplitDebugPanel";
import { getEnvironmentValue } from "~/services/environment";
import { colors, sizes } from "~/ui/theme/ThemeTokens";
import { DealerFlyoutMenu } from "./DealerFlyoutMenu";
import { OpsFlyoutMenu } from "./OpsFlyoutMenu";
import { ScrollBox } from "./ScrollBox";

/**
 * The menus bring plain h3 and span elements, and their look is defined here. The zero minHeight
 * lets the column shrink to its container, so that the menu scrolls and the footer stays visible.
 */
const Flyout = styled("nav")({
  display: "flex",
  flexDirection: "column",
  height: "100%",
  minHeight: 0,
  color: colors.permanent.white,
  "& .content > h3": {
    padding: `${sizes.large} ${sizes.large} ${sizes.xsmall}`,
    fontSize: sizes.normal,
    fontWeight: 500,
    textTransform: "none",
  },
  "& .countBubble": {
    padding: "2px 7px",
    borderRadius: 10,
    color: colors.permanent.white,
    background: colors.accent.danger,
    fontWeight: 500,
  },
  "& > footer": {
    display: "flex",
    alignItems: "center",
    justifyContent: "space-between",
    padding: `${sizes.xsmall} ${sizes.xsmall} ${sizes.xsmall} ${sizes.large}`,
    fontSize: sizes.small,
    fontWeight: 400,
    textTransform: "none",
    "& strong": { display: "block", fontSize: sizes.normal, fontWeight: 500 },
  },
});

/**
 * With focusesClose the close button takes the focus when it mounts; left out, the focus stays
 * where it was.
 */
type Props = { isOps?: boolean; setIsMenuOpen: (isOpen: boolean) => void; focusesClose?: boolean };

export function FlyoutNavigation({ isOps, setIsMenuOpen, focusesClose }: Props) {
  // The capital letter matters, since JSX would take a lower-case name for an HTML element.
  const Menu = isOps ? OpsFlyoutMenu : DealerFlyoutMenu;
  return (
    <Flyout id="flyout_nav" aria-label="Main">
      <ScrollBox mobile>
        <Menu setIsMenuOpen={setIsMenuOpen} />
      </ScrollBox>
      <Box sx={{ maxWidth: 200 }}>
        <SplitDebugPanel />
      </Box>
      <footer>
        <div>
          <strong>Velmora</strong>v{getEnvironmentValue("APP_VERSION")}
        </div>
        <IconButton aria-label="Close menu" color="inherit" autoFocus={focusesClose} onClick={() => setIsMenuOpen(false)}>
          <ChevronLeft fontSize="large" />
        </IconButton>
      </footer>
    </Flyout>
  );
}
