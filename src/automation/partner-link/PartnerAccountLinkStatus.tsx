/*
 * Shows whether the company has a certified partner link: a panel that offers linking, or a button
 * that leads to removal. The state is drawn only from a settled, successful read. The dialogs sit
 * outside that condition, so a refetch that hides the state does not by itself unmount an open
 * dialog.
 */
import ExpandLess from "@mui/icons-material/ExpandLess";
import ExpandMore from "@mui/icons-material/ExpandMore";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect, useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useDealerMappings } from "~/services/slices/dealerMappings.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { KeysteadIcon } from "../KeysteadIcon";
import { LinkPartnerAccountDialog } from "./LinkPartnerAccountDialog";
import { RemoveDealerMappingDialog } from "./RemoveDealerMappingDialog";
import { lacksCertification } from "./useDealerVerification";

/** Whether the company is linked to its partner account, with the way to link or unlink it. */
export function PartnerAccountLinkStatus() {
  const { enqueueErrorSnackbar } = useSnackbar();
  // Each mount asks the service again, even when a cached answer exists.
  const { currentData, isFetching, isError } = useDealerMappings(undefined, { refetchOnMountOrArgChange: true });
  // Without the flag the verified button still shows, but its click sets isRemoving to false and
  // opens nothing.
  const [canRemove] = useSplitTreatment(FeatureFlag.snowKTDealerMappingRemove);
  const [isLinking, setIsLinking] = useState(false);
  const [isRemoving, setIsRemoving] = useState(false);

  // In an effect, so that a failure is announced when isError turns true and not on each render.
  useEffect(() => {
    if (isError) enqueueErrorSnackbar("Unable to retrieve dealer mapping information");
  }, [isError, enqueueErrorSnackbar]);

  // Undefined for an empty list, in which case no removal dialog is rendered.
  const linked = currentData?.items.at(0);
  // lacksCertification is also false while there is no data, so this picks the verified button
  // then; the conditions at the place of rendering keep that from being seen. A mapping that
  // exists without certification still gets the link panel.
  const status = lacksCertification(currentData) ? (
    <LinkPanel onLink={() => setIsLinking(true)} />
  ) : (
    <Button
      variant="outlined"
      color="success"
      size="small"
      aria-label="Keystead Partner Account Verified"
      startIcon={<KeysteadIcon />}
      onClick={() => setIsRemoving(canRemove)}
    >
      Keystead&nbsp;Partner&nbsp;Account&nbsp;Verified
    </Button>
  );

  return (
    <>
      {currentData && !isFetching && !isError && status}
      <LinkPartnerAccountDialog open={isLinking} setOpen={setIsLinking} />
      {linked && <RemoveDealerMappingDialog username={linked.username} open={isRemoving} setOpen={setIsRemoving} />}
    </>
  );
}

/**
 * Starts collapsed, with the link button drawn only once expanded. The state lives here, so the
 * panel is collapsed again whenever it has been unmounted, as during a refetch.
 */
function LinkPanel({ onLink }: { onLink: () => void }) {
  const [isExpanded, setIsExpanded] = useState(false);
  return (
    <Box sx={{ maxWidth: 400, px: 2, py: 0.5, border: 1, borderColor: "info.light", borderRadius: 1 }}>
      <Stack direction="row" spacing={1} sx={{ alignItems: "center" }}>
        <KeysteadIcon color="info" />
        <Typography variant="body2" sx={{ flex: 1, fontWeight: 500, color: "ink.info" }}>
          Link Keystead Partner Account
        </Typography>
        <IconButton size="small" aria-label="About linking" aria-expanded={isExpanded} onClick={() => setIsExpanded(!isExpanded)}>
          {isExpanded ? <ExpandLess /> : <ExpandMore />}
        </IconButton>
      </Stack>
      {isExpanded && (
        <>
          <Typography variant="body2" color="textSecondary">
            This process enables users to initiate Keystead projects in Velmora, granting access to controller registration, diagnostics
            tools, and OS updates.
          </Typography>
          <Button variant="text" size="small" sx={{ my: 1, mx: "-5px" }} onClick={onLink}>
            Link Keystead Partner Account
          </Button>
        </>
      )}
    </Box>
  );
}
