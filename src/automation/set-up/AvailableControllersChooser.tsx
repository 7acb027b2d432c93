/*
 * Lets the user pick one controller, from a select field on a phone and from a group of radio
 * cards on wider screens. The choice itself is held by the caller: both forms show the id they are
 * given and report a new one through the same callback, so it survives a change of width.
 */
import Card from "@mui/material/Card";
import MenuItem from "@mui/material/MenuItem";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useId } from "react";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import type { AutomationController } from "../project/controllerRows";

type Props = { controllersList: AutomationController[]; chosenControllerId: string; setChosenControllerId: (deviceId: string) => void };

export function AvailableControllersChooser(props: Props) {
  const isPhone = useIsBelow("sm");
  // Names the group of cards by the visible heading. The select field has its own label and does
  // not need it.
  const headingId = useId();
  return (
    <div>
      <Typography id={headingId} component="h2" variant="h5" sx={{ mb: 4 }}>
        Available Controllers
      </Typography>
      {isPhone ? <ControllerSelect {...props} /> : <ControllerCards {...props} headingId={headingId} />}
    </div>
  );
}

function ControllerSelect({ controllersList, chosenControllerId, setChosenControllerId }: Props) {
  // A select may only hold a value that one of its options has, so an id that is not in the list
  // is shown as no choice. Controllers without an id get no option, as they could not be told
  // apart.
  const isListed = controllersList.some(({ deviceId }) => deviceId === chosenControllerId);
  return (
    <TextField
      select
      fullWidth
      id="setup-project-select-controller"
      name="controllerId"
      label="Select Controller"
      disabled={controllersList.length === 0}
      value={isListed ? chosenControllerId : ""}
      onChange={({ target }) => setChosenControllerId(target.value)}
    >
      {controllersList
        .filter(({ deviceId }) => deviceId)
        .map(({ deviceId, name }) => (
          <MenuItem key={deviceId} id={`select-controller-${deviceId}`} value={deviceId}>
            {name}
          </MenuItem>
        ))}
    </TextField>
  );
}

/**
 * Four columns for the radio button, the name and the two addresses, with twice the room for the
 * name.
 */
const cardStyle = { display: "grid", gridTemplateColumns: "auto 2fr 1fr 1fr", alignItems: "center", gap: 3, p: 2, cursor: "pointer" };

/**
 * Each card is rendered as a label around its radio button, so a click anywhere on it chooses the
 * controller. A missing address leaves an empty cell, which keeps the columns in line.
 */
function ControllerCards({ controllersList, chosenControllerId, setChosenControllerId, headingId }: Props & { headingId: string }) {
  return (
    <RadioGroup
      id="choose-controller-radio-group"
      aria-labelledby={headingId}
      value={chosenControllerId}
      onChange={(_event, deviceId) => setChosenControllerId(deviceId)}
      sx={{ gap: 2 }}
    >
      {controllersList.map(({ deviceId, name, deviceDetails }) => (
        <Card
          key={deviceId}
          id={`setup-project-choose-controller-radio-button-${deviceId}-container`}
          component="label"
          variant="outlined"
          sx={[cardStyle, deviceId === chosenControllerId && { borderColor: "primary.main" }]}
        >
          <Radio id={`choose_controller-radio-button-${deviceId}`} value={deviceId} />
          <Typography component="span" sx={{ fontWeight: 500 }}>
            {deviceDetails?.name ?? name}
          </Typography>
          <Typography component="span">{deviceDetails?.lanAddress}</Typography>
          <Typography component="span">{deviceDetails?.macAddress}</Typography>
        </Card>
      ))}
    </RadioGroup>
  );
}
