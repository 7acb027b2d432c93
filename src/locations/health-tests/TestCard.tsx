/*
 * Provides the frame and the parts from which the test cards are built. TestCard lays out the
 * metrics passed as children, the history and run buttons and the hints that replace or explain
 * them. It starts no test itself: the caller hands in the running state and the handler, and puts
 * TestMetrics and TestFootnote inside. The only state kept here is whether the history window is
 * open.
 */
import HorizontalRule from "@mui/icons-material/HorizontalRule";
import Speed from "@mui/icons-material/Speed";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import MuiLink from "@mui/material/Link";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { type ReactNode, use, useState } from "react";
import { Link } from "react-router";
import { locationAddress } from "~/services/session/addresses";
import { DashboardContext } from "../dashboard/DashboardContext";
import { TestHistoryWindow } from "../test-history/TestHistoryWindow";
import type { TestType } from "../test-history/testHistory";
import { useLocationIds } from "../useLocationIds";

type Props = {
  type: TestType;
  children: ReactNode;
  handleRun: () => void;
  hasScanDevice: boolean;
  isHubOnline: boolean;
  /**
   * When false, both buttons are disabled, and a latency card also shows a link to the
   * configuration.
   */
  isConfigured: boolean;
  isTestDisabled: boolean;
  isTestRunning: boolean;
  /**
   * Only checked for being present and never printed here, so callers may pass a raw time or a
   * formatted one. The visible time belongs in the TestFootnote among the children.
   */
  lastTestTime?: string;
  showSpeedTestLogo?: boolean;
  icon?: ReactNode;
};

export function TestCard({ type, isConfigured, lastTestTime, showSpeedTestLogo = false, ...card }: Props) {
  const [isHistoryOpen, setIsHistoryOpen] = useState(false);
  // Without a last test, or without a configuration, the history window is not even mounted and
  // its button is disabled.
  const hasHistory = Boolean(lastTestTime) && isConfigured;
  // Serves as the accessible name of the group, by which the tests find the card, and as part of
  // the hint shown when there is no connected device.
  const name = type === "speedtest" ? "speed test" : "latency test";
  return (
    <Paper role="group" aria-label={name} variant="outlined" sx={{ display: "grid", gap: 1, px: 3, py: 2 }}>
      <Stack direction="row" sx={{ gap: 2 }}>
        {card.icon}
        <Box sx={{ flex: 1, minWidth: 0 }}>{card.children}</Box>
      </Stack>
      {hasHistory && <TestHistoryDialog type={type} isOpen={isHistoryOpen} handleClose={() => setIsHistoryOpen(false)} />}
      {type === "latencytest" && !isConfigured && (
        <TestCaption>
          LAN/WAN is not configured properly, <ConfigurationLink>click here</ConfigurationLink> to edit.
        </TestCaption>
      )}
      <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", gap: 1 }}>
        {card.hasScanDevice && card.isHubOnline ? (
          <>
            <Button variant="text" size="small" disabled={!hasHistory} onClick={() => setIsHistoryOpen(true)} sx={{ ml: "-5px" }}>
              View history
            </Button>
            <Button variant="text" size="small" disabled={card.isTestDisabled || !isConfigured} onClick={card.handleRun}>
              {card.isTestRunning ? "Running..." : "Run test"}
            </Button>
          </>
        ) : (
          <TestCaption>Connect Velmora pro device to enable {name}.</TestCaption>
        )}
        {showSpeedTestLogo && <SpeedTestLogo />}
      </Stack>
    </Paper>
  );
}

/**
 * Mounted along with the card as soon as there is a history, even while closed. The device names
 * come from DashboardContext, so TestCard needs that context above it.
 */
function TestHistoryDialog({ type, ...dialog }: { type: TestType; isOpen: boolean; handleClose: () => void }) {
  const { speedTestInaccurate, speedTestDeviceName, pingTestDeviceName } = use(DashboardContext).dashboardItems;
  const isSpeed = type === "speedtest";
  // useLocationIds is a hook called inside the JSX. That works only as long as no condition or
  // early return comes before it.
  return (
    <TestHistoryWindow
      {...dialog}
      type={type}
      locationId={useLocationIds().locationId}
      deviceName={isSpeed ? speedTestDeviceName : pingTestDeviceName}
      isInaccurate={speedTestInaccurate}
      seriesMenu={{
        id: "speedTestFilter",
        bothId: "speedTest__both",
        optionPrefix: isSpeed ? "speedTest__" : "pingTest__",
        kinds: isSpeed ? ["upload", "download"] : ["lan", "wan"],
      }}
    />
  );
}

function SpeedTestLogo() {
  // Decoration only, hidden from screen readers. The automatic left margin pushes it to the far
  // end of the button row.
  return (
    <Stack aria-hidden direction="row" sx={{ width: 100, ml: "auto", alignItems: "center", justifyContent: "space-between" }}>
      <Speed sx={{ fontSize: 20 }} />
      <Box sx={{ fontSize: 12, fontWeight: 700, letterSpacing: "0.4px" }}>LINE GAUGE</Box>
    </Stack>
  );
}

/**
 * Renders a paragraph, so its children must be inline content.
 */
function TestCaption({ children }: { children: ReactNode }) {
  return (
    <Typography component="p" variant="caption" color="textSecondary" sx={{ textTransform: "none" }}>
      {children}
    </Typography>
  );
}

/** The line below the metrics. It keeps its room during a test, so that the buttons stay under the pointer. */
export function TestFootnote({ isRunning, children }: { isRunning: boolean; children: ReactNode }) {
  // The box is a span because a paragraph may not contain a div. Hidden visibility also takes
  // links inside it out of reach while a test runs.
  return (
    <TestCaption>
      <Box component="span" sx={{ display: "flex", flexWrap: "wrap", columnGap: 2, visibility: isRunning ? "hidden" : undefined }}>
        {children}
      </Box>
    </TestCaption>
  );
}

/**
 * Resolves its target from the ids of the current location, so it works only where useLocationIds
 * does.
 */
export function ConfigurationLink({ children }: { children: ReactNode }) {
  return (
    <MuiLink component={Link} to={locationAddress(useLocationIds(), "categories/remote-management/configuration")}>
      {children}
    </MuiLink>
  );
}

/** Sets its `TestMetric`s side by side. */
export function TestMetrics({ children }: { children: ReactNode }) {
  // A definition list may hold div groups of dt and dd, which is what TestMetric renders, so the
  // two belong together.
  return (
    <Box component="dl" sx={{ display: "grid", gridTemplateColumns: "1fr 1fr", gap: 2, m: 0 }}>
      {children}
    </Box>
  );
}

/**
 * An undefined `result` means no measurement and shows a dash. An empty string would be printed as
 * it is, leaving the value blank.
 */
type MetricProps = { id?: string; title: string; isRunning: boolean; result?: string; unit?: string; color?: string };

/**
 * The default colour also applies when undefined is passed, which is what latencyColor returns
 * without a measurement.
 */
export function TestMetric({ id, title, isRunning, result, unit, color = "text.primary" }: MetricProps) {
  // The fixed height of 36 holds the 30 pixel spinner as well as the text, so the card does not
  // jump when a test starts or ends. Preserved white space keeps the gap before the unit even when
  // it follows the dash icon.
  return (
    <div id={id}>
      <Typography component="dt" variant="overline" color="textSecondary" noWrap>
        {title}
      </Typography>
      <Box
        component="dd"
        sx={{ display: "flex", alignItems: "center", height: 36, m: 0, fontSize: 22, fontWeight: 500, whiteSpace: "pre", color }}
      >
        {isRunning ? (
          <CircularProgress size={30} aria-label={`Measuring ${title}`} />
        ) : (
          <>
            {result ?? <HorizontalRule titleAccess="No result" />}
            {unit && ` ${unit}`}
          </>
        )}
      </Box>
    </div>
  );
}
