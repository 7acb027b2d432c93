/*
 * Takes the device from the matched route and puts its fisheye streams into one responsive grid
 * column under the page heading.
 */
import Grid from "@mui/material/Grid";
import { useRef } from "react";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { PageBase } from "~/ui/page/PageBase";
import { useContainerDimensions } from "../view/useContainerDimensions";
import { FisheyeStreamLayout } from "./FisheyeStreamLayout";

export function EptzPage() {
  const { deviceId } = useDeviceMatch().params;
  // The layout attaches this ref to the box around its tiles. The size measured through it goes
  // back down as `dimensions`, and the tiles stay empty while `loading` holds.
  const parentRef = useRef<HTMLDivElement>(null);
  const { dimensions, loading } = useContainerDimensions({ parentRef });

  return (
    <div data-testid="page-base">
      <PageBase page="eptz" title="ePTZ" description="Digitally pan, tilt, and zoom within a fisheye view for detailed monitoring">
        <Grid container data-testid="grid-container">
          <Grid size={{ xs: 12, md: 8, lg: 5 }} sx={{ maxWidth: { xs: 600, md: "none" } }}>
            <FisheyeStreamLayout deviceId={deviceId} dimensions={dimensions} parentRef={parentRef} loading={loading} />
          </Grid>
        </Grid>
      </PageBase>
    </div>
  );
}
