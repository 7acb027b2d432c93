/*
 * Offers the selected available cameras for adding to a recorder, with a menu beside the main
 * button for adding them with a login. The chosen option, the login and the selection live in
 * `cameras`; only the menu's anchor is kept here. Picking the login option adds nothing yet: it
 * shows the login fields, and the main button then sends.
 */
import ArrowDropDown from "@mui/icons-material/ArrowDropDown";
import Button from "@mui/material/Button";
import ButtonGroup from "@mui/material/ButtonGroup";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { CameraLoginFields, isPasswordTooLong } from "../cameraTableParts";
import { NvrAddOption } from "../linkedCamera";
import type { NvrLinkedCameras } from "./useNvrLinkedCameras";

const { ADD_TO_NVR, ADD_TO_NVR_WITH_CREDENTIALS } = NvrAddOption;

export function AddCameraSplitButton({ cameras }: { cameras: NvrLinkedCameras }) {
  const { nvrOption, selectedAvailableCameras } = cameras;
  // Serves as the open flag too: the menu is open while there is an element to hang it on.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);

  // Reads the option at the time of the click, so a login option picked earlier applies.
  const addSelected = () => cameras.handleAnyChannelUpdateLinkedCamera(nvrOption, selectedAvailableCameras);

  // Clicks on an item bubble up to the `Menu`, which closes itself, so the items need not do it.
  return (
    <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", justifyContent: "flex-end", gap: 2 }}>
      {nvrOption === ADD_TO_NVR_WITH_CREDENTIALS && <CameraLoginFields login={cameras.newLogin} onChange={cameras.setNewLogin} />}
      <ButtonGroup
        variant="contained"
        disabled={!selectedAvailableCameras.length || cameras.isAdding || isPasswordTooLong(cameras.newLogin)}
      >
        <Button onClick={addSelected}>{ADD_TO_NVR}</Button>
        <Button aria-label="Ways to add" aria-haspopup="menu" sx={{ px: 0 }} onClick={(event) => setAnchor(event.currentTarget)}>
          <ArrowDropDown />
        </Button>
      </ButtonGroup>
      <Menu open={Boolean(anchor)} anchorEl={anchor} onClick={() => setAnchor(null)} onClose={() => setAnchor(null)}>
        <MenuItem onClick={addSelected}>{ADD_TO_NVR}</MenuItem>
        <MenuItem onClick={() => cameras.setNvrOption(ADD_TO_NVR_WITH_CREDENTIALS)}>{ADD_TO_NVR_WITH_CREDENTIALS}</MenuItem>
      </Menu>
    </Stack>
  );
}
