import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import { type MouseEvent, useEffect, useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { apiClient } from "~/services/apiClient";
import { getEnvironmentValue } from "~/services/environment";
import { openExternal } from "~/services/phone/openExternal";

/** Opens the maker's portal: at this device once the service has named its address, else at the login page. */
export default function QuenloLinkWidget() {
  const device = useDevice();
  const [address, setAddress] = useState(() => getEnvironmentValue("QUENLO_LOGIN_URL"));

  useEffect(() => {
    let isWanted = true;
    apiClient.get<{ url?: string }>("/v1/fennic/quenlo", { params: { deviceId: device.deviceId } }).then(
      ({ data: { url = "" } }) => isWanted && /^https?:\/\//i.test(url) && setAddress(url),
      // The login page leads there too.
      () => {},
    );
    return () => {
      isWanted = false;
    };
  }, [device]);

  function launch(event: MouseEvent) {
    event.preventDefault();
    openExternal(address);
  }

  return (
    <Box sx={{ display: "grid", gridTemplateColumns: "repeat(auto-fill, minmax(11rem, 1fr))", my: 3 }}>
      <Button variant="contained" disabled={!address} onClick={launch} sx={{ fontWeight: "bold", textTransform: "none" }}>
        Launch&nbsp;Quenlo
      </Button>
    </Box>
  );
}
