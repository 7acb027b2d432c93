/*
 * Draws a button that opens the portal at the best address known so far. It starts with the
 * configured login page, and the service's answer for the device replaces that. With neither, a
 * failed read shows a reload prompt, and reloading clears the failure, which makes the effect ask
 * again.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import { type MouseEvent, useEffect, useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { apiClient } from "~/services/apiClient";
import { getEnvironmentValue } from "~/services/environment";
import { openExternal } from "~/services/phone/openExternal";
import { ReadFailure } from "~/ui/feedback/ReadFailure";

/** Opens the maker's portal: at this device once the service has named its address, else at the login page. */
export default function QuenloLinkWidget() {
  const device = useDevice();
  const [address, setAddress] = useState(() => getEnvironmentValue("QUENLO_LOGIN_URL"));

  const [hasFailed, setHasFailed] = useState(false);
  // With a login page, which leads there too, a failure needs no telling.
  const isStuck = hasFailed && !address;

  useEffect(() => {
    // isStuck is a dependency: turning true it ends here without a request, and turning false on
    // reload it runs the read once more.
    if (isStuck) return;
    let isWanted = true;
    // An answer without an http or https address is ignored, so the login page stays, or the
    // button remains disabled.
    apiClient.get<{ url?: string }>("/v1/fennic/quenlo", { params: { deviceId: device.deviceId } }).then(
      ({ data: { url = "" } }) => isWanted && /^https?:\/\//i.test(url) && setAddress(url),
      () => isWanted && setHasFailed(true),
    );
    return () => {
      isWanted = false;
    };
  }, [device, isStuck]);

  function launch(event: MouseEvent) {
    event.preventDefault();
    openExternal(address);
  }

  if (isStuck) return <ReadFailure text="The portal's address could not be read." onReload={() => setHasFailed(false)} />;
  return (
    <Box sx={{ display: "grid", gridTemplateColumns: "repeat(auto-fill, minmax(11rem, 1fr))", my: 3 }}>
      <Button variant="contained" disabled={!address} onClick={launch} sx={{ fontWeight: "bold", textTransform: "none" }}>
        Launch&nbsp;Quenlo
      </Button>
    </Box>
  );
}
