/*
 * Draws the navigation drawer in two forms: an overlay on narrow screens and a column that widens
 * and narrows on the others. Whether it is open lives in `NavigationDrawerContext`, shared with
 * the bottom bar and the links, so any of them can change it. The middle part scrolls and holds
 * the menu for the user's kind; the logo above and the version, status and chevron below stay in
 * place.
 */
import ChevronLeft from "@mui/icons-material/ChevronLeft";
import ChevronRight from "@mui/icons-material/ChevronRight";
import Box from "@mui/material/Box";
import Drawer from "@mui/material/Drawer";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { use, useEffect } from "react";
import { SplitDebugPanel } from "~/app/shell/flag-tools/SplitDebugPanel";
import { NavStatusIndicator } from "~/app/shell/status/NavStatusIndicator";
import { getEnvironmentValue } from "~/services/environment";
import { onBackButton } from "~/services/phone/backButton";
import { useUser } from "~/services/session/UserContext";
import { Logo } from "~/ui/brand/Logo";
import { LoadsLater } from "~/ui/feedback/LoadsLater";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { NavigationDrawerContext } from "../NavigationDrawerContext";
import { navSurface } from "../navSurface";
import { DealerNavMenu } from "./DealerNavMenu";

/**
 * Loaded on demand, so a dealer's session need not fetch the operations menu. `DealerNavMenu` is
 * imported directly.
 */
const OpsNavMenu = lazyScreen(() => import("./OpsNavMenu"), "OpsNavMenu");

/**
 * Both widths apply to the permanent form; the overlay has its own fixed width.
 */
const EXPANDED_WIDTH = 256;
/**
 * Fits the links' spacing: 8px of row padding and 12px of link padding put the 22px icon at 20px,
 * which leaves 22px to its right, close to centred. A change here or in `NavDrawerLink` has to
 * keep the two in step.
 */
const COLLAPSED_WIDTH = 64;

/**
 * The `key` differs between the two forms, so crossing the breakpoint remounts the drawer and
 * resets state held inside it, such as the unfolded legal panel. Hooks called here, outside the
 * `Drawer`, keep theirs. MUI ignores `open` for the permanent form, so there it acts through the
 * width and the contents alone.
 */
export function NavDrawer() {
  const { open, setOpen } = use(NavigationDrawerContext);
  const [isMobile] = useIsBelowMd();
  // Undefined while there is no user, which selects the dealer menu.
  const isOps = useUser().user?.isOps;
  // Serves the chevron and `onClose` alike. MUI calls `onClose` for a backdrop click or Escape on
  // an open overlay, so there the toggle can only close.
  const toggle = () => setOpen(!open);

  // On a phone the back button should shut an open overlay before it leaves the page. The handler
  // is registered just for that state: a closed or permanent drawer leaves the button alone.
  useEffect(() => {
    // What `onBackButton` returns becomes the effect's cleanup, so it runs when the drawer closes,
    // the width class changes or the component unmounts. Dropping the `return` would leave old
    // handlers behind.
    if (isMobile && open) return onBackButton(() => setOpen(false));
  }, [isMobile, open, setOpen]);

  return (
    <Drawer
      key={isMobile ? "temporary" : "permanent"}
      data-testid={isMobile ? "mobile-drawer" : "desktop-drawer"}
      variant={isMobile ? "temporary" : "permanent"}
      open={open}
      onClose={toggle}
      slotProps={{
        paper: {
          "aria-label": isMobile ? "Menu" : undefined,
          sx: [
            navSurface,
            isMobile
              ? { width: 280, pt: "env(safe-area-inset-top)", pb: "env(safe-area-inset-bottom)" }
              : {
                  position: "static",
                  width: open ? EXPANDED_WIDTH : COLLAPSED_WIDTH,
                  "@media (prefers-reduced-motion: no-preference)": { transition: "width 150ms ease-out" },
                },
          ],
        },
      }}
    >
      <Stack component="nav" aria-label="Main" data-testid="drawer-container" sx={{ height: "100%", overflow: "hidden" }}>
        {/* Between these widths the top bar carries the logo. */}
        <Box
          sx={{
            display: { xs: "block", md: "none", lg: "block" },
            flexShrink: 0,
            width: open ? "auto" : 52,
            p: "14px 0 10px 18px",
            overflow: "hidden",
          }}
        >
          <Logo width={112} />
        </Box>
        <Box data-testid="drawer-scrollable-content" sx={{ flexGrow: 1, overflow: "hidden auto" }}>
          {isOps ? (
            <LoadsLater>
              <OpsNavMenu isMobile={isMobile} />
            </LoadsLater>
          ) : (
            <DealerNavMenu isMobile={isMobile} />
          )}
          {open && <SplitDebugPanel />}
        </Box>
        <Box
          data-testid="drawer-fixed-bottom"
          sx={{ px: 2, pt: 1.5, pb: 1, borderTop: "1px solid rgba(255, 255, 255, 0.12)", whiteSpace: "nowrap" }}
        >
          <Typography
            variant="caption"
            component="div"
            sx={{ px: 1, color: "inherit", opacity: 0.8, visibility: open ? "visible" : "hidden" }}
          >
            Version: {getEnvironmentValue("APP_VERSION")}
          </Typography>
          <Stack direction={open ? "row" : "column"} sx={{ alignItems: "center", justifyContent: "space-between", pl: open ? 1 : 0 }}>
            <NavStatusIndicator />
            <IconButton
              data-testid="drawer-chevron"
              aria-label={open ? "Collapse Button" : "Expand Button"}
              color="inherit"
              sx={{ ml: "auto" }}
              onClick={toggle}
            >
              {open ? <ChevronLeft data-testid="chevron-left" /> : <ChevronRight data-testid="chevron-right" />}
            </IconButton>
          </Stack>
        </Box>
      </Stack>
    </Drawer>
  );
}
