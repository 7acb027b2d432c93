/*
 * Holds the notices shown above the Wi-Fi tabs, all drawn by `Notice` in one look. Two of them
 * carry a button that starts an import; the others only inform. When each appears is decided by
 * the page.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { useImportNetworks } from "../site/siteCommands";

/**
 * The message asks for 200px before it shrinks or grows, so on a narrow screen the action wraps
 * below the text instead of squeezing it.
 */
const look = {
  flexWrap: "wrap",
  rowGap: 2,
  "& .MuiAlert-message": { flex: "1 1 200px", fontSize: "0.875rem" },
  "& .MuiAlert-action": { alignItems: "center", pt: 0, mr: 0 },
};

function Notice({ text, caption, action }: { text: string; caption: string; action?: ReactNode }) {
  return (
    <Alert severity="info" variant="outlined" action={action} sx={look}>
      {text}
      <Typography component="p" variant="caption" sx={{ textTransform: "none" }}>
        {caption}
      </Typography>
    </Alert>
  );
}

type ImportProps = { locationId: string; disabled?: boolean };

/**
 * Enrolling and importing again are the same command; only the label differs.
 */
function ImportButton({ locationId, disabled, children }: ImportProps & { children: string }) {
  const { importNetworks } = useImportNetworks(locationId);
  return (
    <Button size="small" disabled={disabled} onClick={importNetworks}>
      {children}
    </Button>
  );
}

export function WifiEnrollmentAlert(props: ImportProps) {
  return (
    <Notice
      text="Site level Wi-Fi configuration requires enrollment"
      caption="Once enrolled, an Import will be required to show changes made in the local user interface"
      action={<ImportButton {...props}>Enroll Now</ImportButton>}
    />
  );
}

export function NewSsidCapableWapAlert(props: ImportProps) {
  return (
    <Notice
      text="A New SSID Capable WAP has been detected."
      caption="Please import settings again in order to get Velmora in sync."
      action={<ImportButton {...props}>Import Settings</ImportButton>}
    />
  );
}

/**
 * Has no action, since the user can only wait for the rebuild to end.
 */
export function WifiSettingsAppliedAlert() {
  return <Notice text="Your Wi-Fi Network settings are being applied." caption="This may take up to 3 minutes." />;
}

/**
 * `work` is shown as it stands, as the headline, so it must be a complete sentence for the user.
 */
export function SiteWorkAlert({ work }: { work: string }) {
  return <Notice text={work} caption="Until this has ended, no network can be added or changed." />;
}
