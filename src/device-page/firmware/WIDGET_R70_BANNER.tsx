/*
 * Tells the user that features are off until the firmware is updated, and links to the update page
 * below the address of the current match.
 */
import CloudDownloadIcon from "@mui/icons-material/CloudDownload";
import ButtonBase from "@mui/material/ButtonBase";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import type { WidgetProps } from "../WidgetProps";

/** Stands in for a camera's zones and linked cameras while its firmware is too old for them. */
export default function R70BannerWidget({ match }: WidgetProps) {
  // The whole framed block, icon and text, is one link. Stopping the click from bubbling keeps
  // handlers of the elements around the banner from reacting to it as well; the link still works,
  // because its default action is not prevented.
  return (
    <Stack spacing={3} sx={{ alignItems: "center", py: 6, textAlign: "center" }}>
      <Typography variant="h5">Features and configuration have been disabled until firmware is updated.</Typography>
      <ButtonBase
        component={Link}
        to={`${match.url}/update-firmware`}
        onClick={(event) => event.stopPropagation()}
        sx={{ flexDirection: "column", gap: 1, px: 6, py: 3, border: 1, borderColor: "divider", borderRadius: 1 }}
      >
        <CloudDownloadIcon color="primary" fontSize="large" />
        <Typography variant="button" color="primary" sx={{ fontWeight: "bold" }}>
          Update Now
        </Typography>
      </ButtonBase>
    </Stack>
  );
}
