/*
 * Explains why there are no routines to show, as a message inside the empty grid and as a warning
 * icon beside the page title. Both follow the status that the list page works out from its reads,
 * and the message adds a link where the user can go on from there.
 */
import WarningAmber from "@mui/icons-material/WarningAmber";
import { useLocationIds } from "~/locations/useLocationIds";
import { locationAddress } from "~/services/session/addresses";
import { GridOverlayMessage } from "~/ui/grid/GridOverlayMessage";
import { Explanation } from "~/ui/text/Explanation";
import { TextLink } from "~/ui/text/TextLink";
import { routinesGalleryAddress } from "../routine";
import { RoutineAgentStatus } from "./routineReads";

/**
 * status is one of the RoutineAgentStatus values or the response status of a failed read. A value
 * without a case below gives no text.
 */
type Props = { controllerError?: string; deviceId: string; status: number; isLoading: boolean };

/** Why the grid is empty. */
export function RoutinesAvailabilityMessage({ controllerError, deviceId, status, isLoading }: Props) {
  const ids = useLocationIds();

  function message() {
    switch (status) {
      // Also the status when a read of the routines failed, so the text needs a controllerError as
      // well. The list page leaves that out while it offers a retry, and its own failure notice
      // then stands alone.
      case RoutineAgentStatus.Unknown:
        return (
          controllerError &&
          "The current Primary controller does not allow for the Convenience Routines feature. To gain access to this feature, upgrade your Customer's controller."
        );
      case RoutineAgentStatus.UnsupportedOs:
        return (
          <>
            Your current operating system does not support the Convenience Routines feature.&nbsp;
            <TextLink variant="inherit" to={locationAddress(ids, "categories/control-automation")}>
              Visit Control & Automation for more details
            </TextLink>
          </>
        );
      case RoutineAgentStatus.Uninstalled:
        return "The Routines Agent has been uninstalled. Routines are currently unavailable.";
      case RoutineAgentStatus.Read:
        return (
          <>
            No Routines loaded. Go to
            <TextLink variant="inherit" to={routinesGalleryAddress(ids, deviceId)}>
              {" Routines Gallery "}
            </TextLink>
            to get started.
          </>
        );
    }
  }

  // Nothing shows while loading, since an empty grid says nothing about the controller until the
  // reads have ended.
  return !isLoading && <GridOverlayMessage text={message()} />;
}

/**
 * The icon takes keyboard focus so that the explanation can be reached without a mouse. Material
 * icons without a title are hidden from screen readers, which aria-hidden={false} undoes.
 */
export function RoutinesUnsupportedOsWarning({ visible }: { visible: boolean }) {
  if (!visible) return null;
  return (
    <Explanation followCursor title="Current operating system does not support routines. Upgrade controller to the latest version">
      <WarningAmber role="img" aria-hidden={false} tabIndex={0} color="warning" />
    </Explanation>
  );
}
