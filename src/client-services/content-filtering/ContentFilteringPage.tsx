/*
 * Shows and saves a location's security switch and filtering level. Two reads feed it: the header
 * tells whether the location supports filtering, and the settings tell what is stored. What is
 * shown is worked out on each render from those reads until the user chooses something, after
 * which the choice takes over. A successful save leaves the page, and a failed one keeps it with
 * the choice intact.
 */
import Alert from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { BlockedCategories } from "~/network/routers/content-filtering/ContentFilteringOptionCard";
import { isFailedRead } from "~/services/failure";
import { useGetLocationsHeaderV1Query } from "~/services/slices/locationHeader.slice";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { Card } from "~/ui/older/Card";
import { LegacySwitch } from "~/ui/older/fields/LegacySwitch";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { PageContent } from "~/ui/page/PageContent";
import { PageTitle } from "~/ui/page/PageTitle";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { useCommand } from "~/ui/writes/useCommand";
import { networkControlsAddress } from "../clientServiceAddresses";
import { LevelCards } from "./LevelCards";
import { saveContentFiltering, useContentFiltering } from "./locationFiltering";

export function ContentFilteringPage() {
  const ids = useLocationIds();
  const { locationId } = ids;
  const header = useGetLocationsHeaderV1Query({ locationId });
  const settings = useContentFiltering(locationId);
  useReadFailureMessage(settings, "Unable to retrieve the content filtering settings for this location. Please try again.");
  // Undefined until the user touches something. Switch and level are set together, so from then on
  // neither falls back to the stored value, even if the settings are read again.
  const [choice, setChoice] = useState<{ isEnabled: boolean; level: string }>();
  const command = useCommand();
  const { goBackOr } = useLeaveScreen();
  // Cancel, the back arrow and a successful save share this way out; the network controls are the
  // destination when there is no page to go back to.
  const goBack = () => goBackOr(networkControlsAddress(ids));

  const stored = settings.currentData;
  // False also while the header is still loading, so nothing can be saved before support is known.
  const isSupported = Boolean(header.currentData?.supportContentFiltering);
  // Worked out here instead of being copied into state, so the order in which the two reads arrive
  // does not matter. With stored protection on and the header late, this is false at first and
  // turns true when the header comes. Without support it is false whatever is stored.
  const isEnabled = choice?.isEnabled ?? (isSupported && Boolean(stored?.isContentFilteringEnabled));
  // The || also passes over an empty stored level. When nothing is stored, an enabled location
  // gets BASIC and a disabled one has no level. Switching on and off again leaves { isEnabled:
  // false, level: "BASIC" }, so BASIC is still sent.
  const level = choice?.level ?? (stored?.contentFilteringOption || (isEnabled ? "BASIC" : undefined));

  async function save() {
    const isSaved = await command.run({
      send: () => saveContentFiltering({ locationId, enableContentFiltering: isEnabled, contentFilteringOption: level }),
      success: "Content filtering settings saved successfully",
      failure: "Your settings could not be saved. Please try again later",
    });
    // Leaving on failure would throw away the choice, which lives in this component's state.
    if (isSaved) goBack();
  }

  // Saving needs both reads: support from the header, and stored settings, so that the form is
  // never sent on the strength of defaults alone.
  const footer = <FormActions rightAligned onCancel={goBack} confirmButtonDisabled={!isSupported || !stored} isLoading={command.isBusy} />;

  // The switch waits for both reads and shows progress meanwhile, unless the settings failed, in
  // which case the failure notice stands alone. The missing-support notice needs a header that has
  // arrived, so it does not flash while loading. The level cards follow the switch as it stands
  // now, not the stored value, and picking a level keeps that switch position.
  return (
    <PageContent
      header={<PageTitle backArrow backClickHandler={goBack} title="Content Filtering & Network Security Settings" />}
      onSubmit={save}
      footer={footer}
      sx={{ overflow: "visible" }}
    >
      <Stack sx={{ gap: 3 }}>
        <WaitOrFailure read={[header, settings]} text="The settings could not be loaded." wait={null} />
        {header.currentData && !isSupported && (
          <Alert severity="error">
            <AlertTitle>Settings configuration not supported</AlertTitle>
            Please install a router at this location that supports this feature.
          </Alert>
        )}
        <Card>
          <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", gap: 2, minHeight: 38 }}>
            <Typography variant="h3">Enable Basic Security</Typography>
            <div>
              {stored && !header.isLoading ? (
                <LegacySwitch
                  ariaLabel="Enable Basic Security"
                  checked={isEnabled}
                  disabled={!isSupported}
                  onChange={(isOn) => setChoice({ isEnabled: isOn, level: level ?? "BASIC" })}
                />
              ) : (
                !isFailedRead(settings) && <LegacyProgress />
              )}
            </div>
          </Stack>
          <Typography color="textSecondary" sx={{ mt: 1 }}>
            This setting applies to all data and users at this location. Protect against websites and IP addresses that have been identified
            as a security risk, blocking the following:
          </Typography>
          <Box sx={{ display: "flex", flexWrap: "wrap", columnGap: 6 }}>
            <BlockedCategories names={["Malicious websites", "Dynamic DNS sites"]} />
            <BlockedCategories names={["Phishing URLs", "Botnet and C2"]} />
            <BlockedCategories names={["Spam URLs", "Advertising"]} />
          </Box>
        </Card>
        {isEnabled && (
          <Card>
            <Typography variant="h2" sx={{ mb: 3 }}>
              Content Filtering
            </Typography>
            <LevelCards level={level} onChange={(picked) => setChoice({ isEnabled, level: picked })} />
          </Card>
        )}
      </Stack>
    </PageContent>
  );
}
