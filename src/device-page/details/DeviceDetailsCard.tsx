/*
 * Draws the details card of a device: a title bar, a grid of identity facts that folds away, and
 * status tiles that stay in view when the card is folded. What is drawn comes from the record of
 * useDetailsRecord, along with its loading and error flags. The opening rule looks at the
 * deviceDetails prop instead, so an answer merged into the record cannot change whether the card
 * opens. A click on the title bar flips the same open state that the rule sets.
 */
import ErrorIcon from "@mui/icons-material/Error";
import Alert from "@mui/material/Alert";
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useDealerVerification } from "~/automation/partner-link/useDealerVerification";
import { isOnline, isUnreachable } from "~/services/devices/ConnectionState";
import { type DeviceFacts, DeviceSource } from "~/services/devices/deviceDetails";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FontIcon } from "~/ui/icons/FontIcon";
import { DeviceWidgetHeader } from "../cards/DeviceWidgetHeader";
import { ExpandArrow } from "../cards/ExpandArrow";
import { useNewerLook } from "../cards/useNewerLook";
import { dividerBorder, WidgetSurface } from "../cards/WidgetSurface";
import type { WidgetProps } from "../WidgetProps";
import { DeviceIdentityGrid } from "./DeviceIdentityGrid";
import { opensByItself } from "./detailsRecord";
import { ScanControl } from "./ScanControl";
import { DeviceStatusTiles } from "./tiles/DeviceStatusTiles";
import { useDetailsRecord } from "./useDetailsRecord";

export function DeviceDetailsCard({ deviceDetails, deviceId, isLastWidget, widgetData }: WidgetProps) {
  const isNewer = useNewerLook();
  const { record, isLoading, isError, reload } = useDetailsRecord(deviceId, deviceDetails, widgetData);
  const [isOpen, setIsOpen] = useOpenState(deviceDetails, isLastWidget);
  // Tiles need a device that is online and was not merely discovered. A record without a class
  // passes the second test, because the optional call yields undefined. The read failure notice
  // hangs on the same flag, so an offline device shows neither.
  const showsTiles = isOnline(record.connectionState) && !record.class?.includes(DeviceSource.Discovered);

  return (
    <>
      <WidgetSurface v2={isNewer} sx={[{ gap: 0 }, isNewer && dividerBorder]}>
        <DeviceWidgetHeader
          title={<Title hasError={isUnreachable(record.connectionState)} isNewer={isNewer} />}
          isExpanded={isOpen}
          onTitleBarClick={() => setIsOpen(!isOpen)}
          action={
            <>
              {/* In the body of a folded card it would push the page down for a moment. */}
              {isLoading && !isOpen && <CircularProgress aria-label="Loading" size={20} />}
              <ScanControl record={record} />
              <ExpandArrow isExpanded={isOpen} />
            </>
          }
        />
        <Box sx={{ position: "relative" }}>
          {isLoading && isOpen && <CircularProgress aria-label="Loading" sx={{ position: "absolute", inset: 0, top: 24, mx: "auto" }} />}
          {/* The record alone fills most of it, and so keeps its room. */}
          <Box sx={{ visibility: isLoading && isOpen ? "hidden" : undefined }}>
            <DeviceIdentityGrid record={record} isShown={isOpen} />
          </Box>
        </Box>
        {showsTiles && <DeviceStatusTiles record={record} isLoading={isLoading} />}
        {showsTiles && isError && <ReadFailure text="The device's status could not be read." onReload={reload} />}
      </WidgetSurface>
      {!isLoading && record.type === "KEYSTEAD" && <DealerNotice />}
    </>
  );
}

/** The opening rule is asked only when what it looks at changes: a poll must not reopen a card that the user has folded. */
function useOpenState(device: DeviceFacts, isLastWidget: boolean) {
  const [isOpen, setIsOpen] = useState(false);
  // Joined to one string, the four values are compared by content, so a new device object from a
  // poll with the same four values counts as no change. Missing fields become empty places between
  // the commas and do no harm.
  const situation = [device.connectionState, device.class, device.type, isLastWidget].join();
  const [judgedSituation, setJudgedSituation] = useState("");
  // State is set during the render, which React allows for a component's own state: it renders
  // again at once, before the children. The comparison ends the loop, as the second pass finds the
  // situation already judged.
  if (situation !== judgedSituation) {
    setJudgedSituation(situation);
    // The rule can open the card but never folds it. A device that goes offline opens it; once the
    // user has folded it, a new LAN address leaves the situation equal and the card folded.
    if (opensByItself(device, isLastWidget)) setIsOpen(true);
  }
  // Without the const assertion the type would be an array of mixed members, and the caller could
  // not call the setter.
  return [isOpen, setIsOpen] as const;
}

function Title({ hasError, isNewer }: { hasError: boolean; isNewer: boolean }) {
  // Material UI hides an icon without a title from assistive technology, so aria-hidden is set
  // back to false for the label to be read.
  const errorIcon = isNewer ? (
    <ErrorIcon role="img" aria-label="Error icon" aria-hidden={false} color="error" />
  ) : (
    <FontIcon variant="popup-alert" aria-label="Error icon" color="danger" size="x-large" />
  );
  return (
    <Stack direction="row" spacing={1} sx={{ alignItems: "center" }}>
      <Typography variant="h2">Device Details</Typography>
      {hasError && errorIcon}
    </Stack>
  );
}

/**
 * Mounted only for a loaded record of type KEYSTEAD, so the verification hook does not run for
 * other devices. The notice needs both an unverified dealer and the flag switched on.
 */
function DealerNotice() {
  const { dealerNotVerified } = useDealerVerification();
  const [isEnforced] = useSplitTreatment(FeatureFlag.deleteKTLocation);
  if (!dealerNotVerified || !isEnforced) return null;
  return <Alert severity="info">You must be a Keystead Authorized dealer in order to have full access to this device.</Alert>;
}
