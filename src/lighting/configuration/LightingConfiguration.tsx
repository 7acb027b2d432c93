/*
 * Shows a card that leads to the smart bulb project settings, or explains what still stands in the
 * way. LightingConfiguration waits for the requirements read to give data or an error, then hands
 * both to the card. The card asks obstacleOf for the first unmet requirement and takes its button
 * label and the explanation beside it from the answer.
 */
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import LightbulbOutlined from "@mui/icons-material/LightbulbOutlined";
import Button from "@mui/material/Button";
import Card from "@mui/material/Card";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { failureText } from "~/services/failure";
import { locationAddress } from "~/services/session/addresses";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { Explanation } from "~/ui/text/Explanation";
import { type SmartBulbRequirements, useGetSmartBulbRequirementsQuery } from "../lighting.slice";

const ID_PREFIX = "lighting-configuration-project-settings-";

export function LightingConfiguration() {
  // currentData is empty while another location's requirements are being read, so the card does
  // not show the former location's state under the new one.
  const { currentData, error } = useGetSmartBulbRequirementsQuery({ locationId: useLocationIds().locationId }, ON_OPENING);
  return currentData || error ? <LightingConfigurationCard data={currentData} error={error} /> : <PageLoadingIndicator />;
}

/** The first prerequisite that is not met. */
function obstacleOf({ response }: SmartBulbRequirements, error: unknown) {
  // A failed read wins over the flags, even if earlier data is at hand. A reply without a response
  // body is treated the same way, so the checks below can rely on response being there.
  if (error || !response) return failureText(error, "An unexpected error occurred. Please try again later.", ["description", "ownMessage"]);
  // The order decides which text is shown, because the first match returns. An unregistered
  // project that also needs an OS update gets just the registration text; the update text follows
  // once it is registered. With each requirement met, the function ends without a value, and the
  // card reads that as no obstacle.
  if (!response.registered) {
    return "Automation Project is not registered. Please register an Automation Project in order to set up Tirelle Smart Bulbs.";
  }
  if (response.needs_os_update) return "Please update the OS version. The OS version needs to be 4.2 and higher.";
  if (!response.sync_agent_installed) {
    return "There are no synchronized Rooms in the Automation Project. Please Synchronize all Rooms that will contain Tirelle Smart bulbs.";
  }
  if (!response.smart_bulb_req_installed) return "Smart bulbs requirement installation will be implemented in the future.";
}

/**
 * The empty default lets obstacleOf destructure data when the read failed without any. The
 * explanation hangs on an icon of its own because a disabled button takes no focus; tabIndex makes
 * the icon reachable by keyboard, and aria-hidden is set to false because MUI hides untitled icons
 * from screen readers.
 */
function LightingConfigurationCard({ data = {}, error }: { data?: SmartBulbRequirements; error?: unknown }) {
  const address = locationAddress(useLocationIds(), "categories/lighting/configuration/project");
  const obstacle = obstacleOf(data, error);
  return (
    <Card id={`${ID_PREFIX}_card`} variant="outlined" sx={{ display: "flex", gap: 2, p: 3, maxWidth: 560 }}>
      <LightbulbOutlined color="primary" fontSize="large" />
      <Stack sx={{ gap: 1 }}>
        <Typography id={`${ID_PREFIX}_title`} variant="h2">
          Tirelle Smart Bulbs
        </Typography>
        <Typography id={`${ID_PREFIX}_description`} color="textSecondary">
          Discover Tirelle Smart Bulbs and configure Bulb Groups
        </Typography>
        <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
          <Button
            id={`${ID_PREFIX}_button`}
            component={Link}
            to={address}
            variant="text"
            disabled={!data.response?.smart_bulb_req_installed}
          >
            {obstacle ? "SET UP" : "Manage"}
          </Button>
          {obstacle && (
            <Explanation title={obstacle}>
              <InfoOutlined role="img" aria-hidden={false} tabIndex={0} color="primary" fontSize="small" />
            </Explanation>
          )}
        </Stack>
      </Stack>
    </Card>
  );
}
