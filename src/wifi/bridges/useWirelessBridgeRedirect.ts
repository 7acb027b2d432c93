/*
 * Gives a callback that opens the wireless bridge page of the location from useLocationIds,
 * without returning navigate's result.
 */
import { useNavigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { locationAddress } from "~/services/session/addresses";

export function useWirelessBridgeRedirect() {
  const ids = useLocationIds();
  const navigate = useNavigate();
  return () => void navigate(locationAddress(ids, "settings/wireless-bridge-mode"));
}
