import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect, useState } from "react";
import { useNavigate } from "react-router";
import { dividerBorder, WidgetSurface } from "~/device-page/cards/WidgetSurface";
import { useDevice } from "~/device-page/DeviceContext";
import { usePowerUnitStatus } from "~/device-page/record/usePowerUnitStatus";
import {
  type OutletConfig,
  type OutletMethod,
  useGetVoltaroAlloutletsconfigV1Query,
  usePutVoltaroAlloutletsconfigV1Mutation,
} from "~/services/slices/voltaroAlloutletsconfigV1.slice";
import { waitSeconds } from "~/services/waitSeconds";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { PageTitle } from "~/ui/page/PageTitle";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { OutletOptionsRow } from "./OutletOptionsRow";

type Unit = { outlets: OutletConfig[]; outletStatus: boolean[] };

export function OutletOptionsPage() {
  const { deviceId } = useDevice();
  // Asked anew: the open device's own status stays away once a read has failed, as it does during a reboot.
  const outletStatus = usePowerUnitStatus(deviceId).data?.outletStatus;
  const config = useGetVoltaroAlloutletsconfigV1Query({ deviceId }, { refetchOnMountOrArgChange: true });

  // The list is written whole, so the draft starts from a fresh read. Later polls, failed ones too, leave it standing.
  const [start, setStart] = useState<Unit>();
  if (!start && outletStatus && config.currentData && !config.isFetching && !config.isError) {
    setStart({ outlets: config.currentData.outlets, outletStatus });
  }

  return (
    <Stack spacing={3} sx={{ pt: 2 }}>
      <PageTitle backArrow title="Outlet Options" description="Set the outlet name, mode, and power on delay" />
      {start ? (
        <OutletOptionsForm outlets={start.outlets} outletStatus={outletStatus ?? start.outletStatus} />
      ) : (
        <LinearProgress aria-label="Loading" />
      )}
    </Stack>
  );
}

function OutletOptionsForm({ outlets, outletStatus }: Unit) {
  const { deviceId, onUpdateDevice } = useDevice();
  const [putConfig] = usePutVoltaroAlloutletsconfigV1Mutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [isDone, setIsDone] = useState(false);
  const navigate = useNavigate();

  // An effect, so that a save which ends after the user has gone on does not pull them back.
  useEffect(() => {
    if (isDone) navigate(-1);
  }, [isDone, navigate]);

  async function save(values: Record<string, string>) {
    const options = outlets.map(({ number }) => ({
      number,
      name: values[`${number}_name`],
      powerOnDelay: Number.parseInt(values[`${number}_powerOnDelay`], 10),
      outletMethod: values[`${number}_outletMethod`] as OutletMethod,
    }));
    const { error } = await putConfig({ deviceId, outlets: options });
    if (error) {
      enqueueErrorSnackbar("An unexpected error occurred while attempting to save the data. Please try again in a few moments.");
    } else {
      // The unit takes a moment to report what it was given.
      await waitSeconds(1);
      onUpdateDevice();
      enqueueSuccessSnackbar("Settings saved");
    }
    setIsDone(true);
  }

  return (
    <FormV2 onSuccess={save}>
      <WidgetSurface v2 sx={{ ...dividerBorder, gap: 5, pb: 5 }}>
        <Typography variant="h2">Outlets</Typography>
        {outlets.map((outlet) => (
          <OutletOptionsRow key={outlet.number} outlet={outlet} isOn={outletStatus[outlet.number - 1] ?? false} allOutlets={outlets} />
        ))}
      </WidgetSurface>
      <FormActions rightAligned />
    </FormV2>
  );
}
