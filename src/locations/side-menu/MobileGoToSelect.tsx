/*
 * Offers the menu's items as a single select and navigates to the address of the chosen one. The
 * selection is not kept here: it comes back through `selected`.
 */
import FormControl from "@mui/material/FormControl";
import InputLabel from "@mui/material/InputLabel";
import MenuItem from "@mui/material/MenuItem";
import Select from "@mui/material/Select";
import Typography from "@mui/material/Typography";
import { useNavigate } from "react-router";
import { useLocationIds } from "../useLocationIds";
import { itemAddress, type SideMenuListItem } from "./sideMenuItems";

type Props = { listItems: SideMenuListItem[]; selected?: string; routeName: string };

export function MobileGoToSelect({ listItems, selected, routeName }: Props) {
  const ids = useLocationIds();
  const navigate = useNavigate();

  // Material UI expects the value to match an option, so an id missing from the list becomes an
  // empty string, which shows no choice. The list is flat, with children as entries of their own,
  // and indentation alone marks them.
  return (
    <FormControl fullWidth size="small">
      <InputLabel id="goTo">Go To</InputLabel>
      <Select
        id="mobile_navigation_list"
        labelId="goTo"
        label="Go To"
        value={listItems.some(({ id }) => id === selected) ? selected : ""}
        onChange={({ target }) => navigate(itemAddress(ids, routeName, target.value))}
      >
        {listItems.map(({ id, name, isChild }) => (
          <MenuItem key={id} id={`mobile_navigation_item_${id}`} value={id} sx={isChild ? { pl: 6 } : undefined}>
            <Typography noWrap>{name}</Typography>
          </MenuItem>
        ))}
      </Select>
    </FormControl>
  );
}
