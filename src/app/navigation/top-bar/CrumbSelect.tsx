import MenuItem from "@mui/material/MenuItem";
import Select from "@mui/material/Select";
import Typography from "@mui/material/Typography";
import { useNavigate } from "react-router";
import type { CrumbOption } from "./trail";

const LABEL_ID = "demo-simple-select-label";

/** Stands in for the side menu that a narrow window has no room for. */
export function CrumbSelect({ value, options }: { value: string; options: CrumbOption[] }) {
  const navigate = useNavigate();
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
        sx={{ maxWidth: "100%" }}
      >
        {options.map(({ id, name, to }) => (
          // Not `onChange`: from a page below the chosen sibling, choosing it again leads back up.
          <MenuItem key={id} value={id} onClick={() => navigate(to)}>
            <Typography noWrap variant="body2">
              {name}
            </Typography>
          </MenuItem>
        ))}
      </Select>
    </>
  );
}
