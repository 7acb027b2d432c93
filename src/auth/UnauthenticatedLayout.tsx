/*
 * Frames a screen as a card with the logo on top, the screen's content in the middle and an
 * optional status footer. `Page` fills the height it is given and does the scrolling, while the
 * card grows with its content. A banner for messages stands above the card, outside it.
 */
import Box from "@mui/material/Box";
import { alpha, styled } from "@mui/material/styles";
import type { ReactNode } from "react";
import { StackedLogo } from "~/ui/brand/Logo";
import { colors } from "~/ui/theme/ThemeTokens";
import { UnauthorizedMessageBanner } from "./UnauthorizedMessageBanner";
import { useQueryParams } from "./useQueryParams";

/**
 * In pixels, and shared with the banner so that both have the same limit.
 */
const CARD_WIDTH = 530;

const Page = styled("div")(({ theme }) => ({
  display: "flex",
  flexDirection: "column",
  alignItems: "center",
  height: "100%",
  overflowY: "auto",
  padding: theme.spacing(2),
  paddingBottom: `calc(${theme.spacing(2)} + env(safe-area-inset-bottom))`,
  color: theme.palette.text.primary,
  backgroundColor: theme.palette.background.default,
  // The card hangs from the top, so that the logo keeps its place while the screens below it change in height.
  // On a phone the page stays plain, to meet the status bar's colour.
  [theme.breakpoints.up("sm")]: {
    paddingTop: "9vh",
    backgroundImage: `radial-gradient(ellipse 70% 65% at top, ${alpha(colors.brand.primary, theme.palette.mode === "dark" ? 0.3 : 0.14)}, transparent)`,
  },
}));

/**
 * `flexShrink: 0` keeps the card at its full height in the column, so that `Page` scrolls on a low
 * screen. `clip` cuts the footer's background off at the rounded corners.
 */
const Card = styled("div")(({ theme }) => ({
  flexShrink: 0,
  width: "100%",
  maxWidth: CARD_WIDTH,
  overflow: "clip",
  border: `1px solid ${theme.palette.divider}`,
  borderRadius: 8,
  backgroundColor: theme.palette.background.default,
  [theme.breakpoints.up("sm")]: { boxShadow: "0 1px 2px rgb(0 20 40 / 6%), 0 16px 48px -16px rgb(0 20 40 / 22%)" },
}));

const UnauthenticatedFooter = styled("footer")(({ theme }) => ({
  display: "flex",
  justifyContent: "center",
  padding: theme.spacing(1.5),
  borderTop: `1px solid ${theme.palette.divider}`,
  backgroundColor: theme.palette.surface.bar,
  // The status indicator draws nothing without a status page.
  "&:empty": { display: "none" },
}));

/**
 * A `status` element counts as present even if it draws nothing, and the footer's `:empty` rule
 * hides the bar in that case. With `ssoid` in the address there is no footer at all, whatever the
 * parameter's value.
 */
export function UnauthenticatedLayout({ status, children }: { status?: ReactNode; children: ReactNode }) {
  const isSso = useQueryParams().has("ssoid");
  return (
    <Page>
      <UnauthorizedMessageBanner maxWidth={CARD_WIDTH} />
      <Card>
        <Box component="header" sx={{ height: 150, pt: 4, display: "grid", placeItems: "center" }}>
          <StackedLogo />
        </Box>
        <Box component="main" sx={{ px: { xs: 4, sm: 9 }, pt: 4, pb: { xs: 5, sm: 8 } }}>
          {children}
        </Box>
        {status && !isSso && <UnauthenticatedFooter>{status}</UnauthenticatedFooter>}
      </Card>
    </Page>
  );
}
