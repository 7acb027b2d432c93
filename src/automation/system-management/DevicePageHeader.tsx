/*
 * Draws a page title with a back arrow, the controller's name in brackets and, if a text is given,
 * an explained info icon.
 */
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { useParams } from "react-router";
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import { PageTitle } from "~/ui/page/PageTitle";
import { useDocumentTitle } from "~/ui/page/useDocumentTitle";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { Explanation } from "~/ui/text/Explanation";
import { useProjectAddresses } from "../project-cards/useProjectAddresses";

/** The head of a maintenance page of the route's controller. */
export function DevicePageHeader({ title = "", infoTooltip = "" }: { title?: string; infoTooltip?: string }) {
  const { deviceId = "" } = useParams();
  const { category } = useProjectAddresses();
  const { goBackOr } = useLeaveScreen();
  // Undefined until the device is read, so the heading starts as "Backups", say, and becomes
  // "Backups (Hall)".
  const name = useDeviceFacts(deviceId).data?.name;
  // The document title gets the plain title, without the device name.
  useDocumentTitle(title);

  const heading = (
    <>
      {title}{" "}
      {name && (
        <Box component="span" sx={{ color: "text.secondary" }}>
          ({name})
        </Box>
      )}
    </>
  );
  // MUI hides an icon without a title from screen readers. This one carries the explanation, so it
  // is made visible to them and reachable by keyboard.
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
      <PageTitle backArrow backClickHandler={() => goBackOr(category)} title={heading} />
      {infoTooltip && (
        <Explanation title={infoTooltip} placement="top-end">
          <InfoOutlined role="img" aria-hidden={false} tabIndex={0} color="action" />
        </Explanation>
      )}
    </Stack>
  );
}
