/*
 * Shows the card from which a user resets the whole system, and guards the reset with a two-step
 * dialog. The button merely opens the dialog, and confirming there runs `reset`, which awaits the
 * `factoryDefault` command handed in by the parent. Success leads to the networks page, while a
 * failed reset leaves the user on this tab.
 */
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useNavigate } from "react-router";
import { FactoryResetButton } from "~/device-page/factory-reset/FactoryResetButton";
import { FactoryResetTwoStepDialog } from "~/device-page/factory-reset/FactoryResetTwoStepDialog";
import { useLocationIds } from "~/locations/useLocationIds";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { wifiAddress } from "../site/wifiAddress";

/** `factoryDefault` answers whether it succeeded. */
type Props = { factoryDefault(): Promise<boolean>; isFactoryDefaultInProgress?: boolean };

export function FactoryDefaultCard({ factoryDefault, isFactoryDefaultInProgress = false }: Props) {
  const ids = useLocationIds();
  const navigate = useNavigate();
  const isStillShown = useIsStillShown();
  const [isOpen, setIsOpen] = useState(false);

  async function reset() {
    // The reset can take a while, so `isStillShown` is asked only after the answer has come.
    // Without it, a user who had already gone elsewhere would be pulled to the networks page.
    if ((await factoryDefault()) && isStillShown()) navigate(wifiAddress(ids, "networks"));
  }

  return (
    <Paper variant="outlined" sx={{ p: 3 }}>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", mb: 2 }}>
        <Typography variant="h5">Factory Default</Typography>
        <FactoryResetButton isLoading={isFactoryDefaultInProgress} onClick={() => setIsOpen(true)} />
      </Stack>
      <Typography>
        To disable Dedicated Controller Mode or Mesh Capability features, a Factory Default of the system is required.
      </Typography>
      <FactoryResetTwoStepDialog isOpen={isOpen} setIsOpen={setIsOpen} onConfirm={reset} />
    </Paper>
  );
}
