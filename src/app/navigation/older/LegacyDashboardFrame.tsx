/*
 * Lays out the older dashboard: navigation beside or below a column with the top bar, an
 * impersonation banner when there is an impersonator, and the scrolling page. The breakpoint
 * decides between two navigation components, each with its own open state, so crossing it discards
 * that state. Both reuse FlyoutNavigation and BarContent.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { type ReactNode, useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { ImpersonationBanner } from "../ImpersonationBanner";
import { navSurface } from "../navSurface";
import { PageScroller } from "../PageScroller";
import type { Support } from "../Support";
import { TopBar } from "../top-bar/TopBar";
import { BarContent, BarDivider } from "./BarContent";
import { FlyoutNavigation } from "./FlyoutNavigation";
import { NavBarItem } from "./NavBarItem";
import { SlidingDrawer } from "./SlidingDrawer";

export function LegacyDashboardFrame({ support, children }: { support: Support; children: ReactNode }) {
  // The navigation comes first in the document in either layout; column-reverse merely puts it at
  // the bottom on a narrow window.
  const [isMobile] = useIsBelowMd();
  return (
    <Stack
      data-testid="dashboard-old"
      direction={isMobile ? "column-reverse" : "row"}
      sx={{ height: "100%", minHeight: 0, overflow: "hidden" }}
    >
      {isMobile ? <PhoneNavigation isOps={support.isOps} /> : <SideNavigation isOps={support.isOps} />}
      <Stack sx={{ flex: "1 1 0", minWidth: 0, minHeight: 0 }}>
        <TopBar support={support} />
        {support.impersonatorName && <ImpersonationBanner {...support} />}
        <PageScroller>{children}</PageScroller>
      </Stack>
    </Stack>
  );
}

/**
 * It has neither linkTo nor href, so NavBarItem renders a real button. The bottom bar's "& >
 * button" rule relies on that to keep this one in view while the links scroll.
 */
function MenuButton(props: { onClick: () => void; autoFocus?: boolean }) {
  return <NavBarItem icon="menu-launch" id="appBar__drawerToggle" label="Menu" {...props} />;
}

function SideNavigation({ isOps }: { isOps?: boolean }) {
  // Unset until the first swap. Each removes the button that was pressed, so its counterpart takes the focus.
  const [isMenuOpen, setIsMenuOpen] = useState<boolean>();
  // Unset counts as open, but focusesClose is then unset too, so loading the page doesn't move the
  // focus. After closing and opening again the value is true, and the close button gets it.
  const showsFlyout = isMenuOpen ?? true;
  return (
    <Box sx={[navSurface, { flexShrink: 0, width: showsFlyout ? 260 : 116 }]}>
      {showsFlyout ? (
        <FlyoutNavigation isOps={isOps} setIsMenuOpen={setIsMenuOpen} focusesClose={isMenuOpen} />
      ) : (
        <Stack component="nav" aria-label="Main" sx={{ height: "100%", pt: 10 }}>
          <Stack sx={{ flexGrow: 1, overflow: "hidden auto" }}>
            <BarContent isOps={isOps} />
          </Stack>
          <BarDivider sx={{ my: 0 }} />
          <MenuButton autoFocus onClick={() => setIsMenuOpen(true)} />
        </Stack>
      )}
    </Box>
  );
}

function PhoneNavigation({ isOps }: { isOps?: boolean }) {
  // The drawer starts closed. The setter also goes to the flyout, so choosing an entry there
  // closes the drawer.
  const [isOpen, setIsOpen] = useState(false);
  // The flag affects only the bar's look: 60 px with a border on top, or 52 px without one.
  const [hasMobileImprovements] = useSplitTreatment(FeatureFlag.mobileImprovements);
  return (
    <>
      <SlidingDrawer open={isOpen} onClose={() => setIsOpen(false)} label="Menu">
        <FlyoutNavigation isOps={isOps} setIsMenuOpen={setIsOpen} />
      </SlidingDrawer>
      <Stack
        component="nav"
        aria-label="Shortcuts"
        direction="row"
        sx={[
          { flexShrink: 0, bgcolor: "surface.bar" },
          // From 600 px up all entries show, more than fit for an operations user: they scroll, and "Menu" stays in view.
          (theme) => ({ [theme.breakpoints.up("sm")]: { overflowX: "auto", "& > a, & > button": { minWidth: "max-content", px: 2 } } }),
          { "& > button": { position: "sticky", right: 0, bgcolor: "inherit" } },
          hasMobileImprovements ? { minHeight: 60, borderTop: 1, borderColor: "divider" } : { minHeight: 52 },
        ]}
      >
        <BarContent isOps={isOps} />
        <MenuButton onClick={() => setIsOpen(true)} />
      </Stack>
    </>
  );
}
