/*
 * Draws the search field and the two buttons that tick or untick the shown tiles at once. Typed
 * text is lower-cased and held back until the typing pauses, then goes to `onSearch`. A button
 * press first sends any text still held back, so both paths act on the same search.
 */
import Add from "@mui/icons-material/Add";
import Remove from "@mui/icons-material/Remove";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Typography from "@mui/material/Typography";
import { flushSync } from "react-dom";
import { ignoreEnter } from "~/ui/form/ignoreEnter";
import { useSteadyFunction } from "~/ui/grid/rows/useSteadyFunction";
import { Input } from "../../older/fields/Input";
import { useBurst } from "../useWaitingReport";

/**
 * The tests let this same time pass before they look at the tiles.
 */
const SEARCH_DELAY_MS = 500;

interface Props {
  displayName: string;
  /** Gets the text in lower case, once the typing has paused. */
  onSearch: (search: string) => void;
  /**
   * Gets true from "Add All" and false from "Remove All".
   */
  onTickAll: (ticked: boolean) => void;
}

export function GroupSelectBar({ displayName, onSearch, onTickAll }: Props) {
  const search = useBurst(onSearch, SEARCH_DELAY_MS);
  // `flushSync` redraws the parent while `tickAll` is still running, and the `onTickAll` this
  // closure holds would still see the tiles from before. With Abe and Zed shown and "z" just
  // typed, it would tick both.
  const latestTickAll = useSteadyFunction(onTickAll);

  function tickAll(isOn: boolean) {
    // Pressed within the pause, it would take the tiles that the search is about to hide.
    flushSync(search.flush);
    latestTickAll(isOn);
  }

  return (
    <Box sx={{ display: "flex", flexWrap: "wrap", alignItems: "flex-end", justifyContent: "space-between", gap: 2, mb: 3 }}>
      <Box sx={{ flex: "1 1 240px", maxWidth: { sm: 400 } }}>
        <Input
          id="groupSelect__search"
          name="title"
          type="search"
          label={`Available ${displayName}`}
          placeholder={`Search ${displayName}`}
          onChange={(text) => search.later(text.toLowerCase())}
          onKeyDown={ignoreEnter}
        />
      </Box>
      <div>
        <Typography component="p" variant="caption" color="textSecondary">
          Selected {displayName}
        </Typography>
        <Button id="groupSelectAddAll__button" startIcon={<Add />} onClick={() => tickAll(true)} sx={{ mr: 2 }}>
          Add All
        </Button>
        <Button id="groupSelectRemoveAll__button" variant="outlined" startIcon={<Remove />} onClick={() => tickAll(false)}>
          Remove All
        </Button>
      </div>
    </Box>
  );
}
