import MenuItem from "@mui/material/MenuItem";
import Select from "@mui/material/Select";
import Typography from "@mui/material/Typography";
import { Suspense, useState } from "react";
import { Route, Routes, useMatch, useNavigate } from "react-router";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import type { CrumbOption } from "./trail";

const RoomDialog = lazyScreen(() => import("~/automation/rooms/details/RoomDialog"), "RoomDialog");

const ROOMS_PATH = "/customers/:customerId/:locationId/room-management/*";
const LABEL_ID = "demo-simple-select-label";

/** Stands in for the side menu that a narrow window has no room for. */
export function CrumbSelect({ value, options }: { value: string; options: CrumbOption[] }) {
  const navigate = useNavigate();
  const isRoomSelect = Boolean(useMatch(ROOMS_PATH));
  const [isCreatingRoom, setIsCreatingRoom] = useState(false);
  return (
    <>
      <span id={LABEL_ID} hidden>
        Go to
      </span>
      <Select
        id="breadcrumbs-select"
        labelId={LABEL_ID}
        variant="standard"
        disableUnderline
        value={options.some(({ id }) => id === value) ? value : ""}
        sx={{ maxWidth: "100%", typography: "body2" }}
      >
        {options.map(({ id, name, to }) => (
          // Not `onChange`: from a page below the chosen sibling, choosing it again leads back up.
          // Pages a level down are indented: several sections have a "Configuration".
          <MenuItem key={id} value={id} onClick={() => navigate(to)} sx={{ pl: id.includes("/") ? 6 : undefined }}>
            <Typography noWrap variant="body2">
              {name}
            </Typography>
          </MenuItem>
        ))}
        {isRoomSelect && (
          <MenuItem sx={{ typography: "body2" }} onClick={() => setIsCreatingRoom(true)}>
            CREATE ROOM
          </MenuItem>
        )}
      </Select>
      {isRoomSelect && isCreatingRoom && (
        <Suspense>
          {/* The top bar stands outside the workspace's route, from which the dialog takes its location. */}
          <Routes>
            <Route path={ROOMS_PATH} element={<RoomDialog roomInsertModalOpen setRoomInsertModalOpen={setIsCreatingRoom} />} />
          </Routes>
        </Suspense>
      )}
    </>
  );
}
