/*
 * Holds the small parts that the older lists share: bell, row menu, explained refusals and the end
 * of a paged list. Bell and row menu sit inside `OwnPress`, which stops their clicks before the
 * row can act on them. The row menu wraps its refused entries in `Refusal`, and `NextPage` turns
 * the state of a paged list into a failure text, a loader or nothing.
 */
import MoreVert from "@mui/icons-material/MoreVert";
import Notifications from "@mui/icons-material/Notifications";
import NotificationsOff from "@mui/icons-material/NotificationsOff";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { type ReactElement, type ReactNode, type SyntheticEvent, useState } from "react";
import { Link } from "react-router";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { ScrollLoader } from "~/ui/lists/ScrollLoader";
import { Explanation } from "~/ui/text/Explanation";
import type { PagedList } from "./pagedLists";

const keepFromRow = (event: SyntheticEvent) => event.stopPropagation();

/**
 * The dots come on top of the length: with 45, a text of 45 characters stays whole and one of 46
 * becomes 48 long.
 */
export const cutTo = (length: number, text: string) => (text.length > length ? `${text.slice(0, length)}...` : text);

/** Presses on what it holds don't open the row. */
export function OwnPress({ children }: { children: ReactNode }) {
  return (
    <Box component="span" onClick={keepFromRow}>
      {children}
    </Box>
  );
}

/**
 * A missing `isOn` is drawn as off. It is made a real boolean because React leaves out an
 * undefined `aria-pressed`, and the button would no longer be announced as a toggle.
 */
export function Bell({ isOn, onPress }: { isOn?: boolean; onPress(): void }) {
  return (
    <OwnPress>
      <IconButton aria-label="toggle notifications" aria-pressed={Boolean(isOn)} onClick={onPress}>
        {isOn ? <Notifications color="primary" /> : <NotificationsOff color="disabled" />}
      </IconButton>
    </OwnPress>
  );
}

/** Explains a disabled control, which takes no pointer events itself. */
export function Refusal({ text, children }: { text?: string | false; children: ReactElement }) {
  if (!text) return children;
  return (
    <Explanation arrow describeChild title={text}>
      <div>{children}</div>
    </Explanation>
  );
}

/** With a `refusal` the entry is disabled, and says why. */
type MenuEntry = { label: string; id?: string; to?: string; onChoose?(): void; refusal?: string | false };

export function RowMenu({ entries }: { entries: (MenuEntry | false | undefined)[] }) {
  // The pressed button is also the open state: the menu is open exactly while an anchor is set.
  const [anchor, setAnchor] = useState<HTMLElement>();
  const close = () => setAnchor(undefined);

  function drawEntry({ label, id, to, onChoose, refusal }: MenuEntry) {
    // Links pass through here too; they have no `onChoose` and merely close the menu.
    function choose() {
      close();
      onChoose?.();
    }
    // A refused entry never becomes a link, even when it has a `to`. The label serves as the key,
    // so labels must differ within one menu.
    const item = (
      <MenuItem key={label} id={id} disabled={Boolean(refusal)} {...(to && !refusal && { component: Link, to })} onClick={choose}>
        {label}
      </MenuItem>
    );
    return refusal ? (
      <Refusal key={label} text={refusal}>
        {item}
      </Refusal>
    ) : (
      item
    );
  }

  // The menu is drawn in a portal, but React passes events up the component tree. It has to stay
  // inside `OwnPress`, or choosing an entry would count as a press on the row.
  return (
    <OwnPress>
      <IconButton
        id="long-button"
        aria-label="more"
        aria-haspopup="true"
        {...(anchor && { "aria-controls": "long-menu", "aria-expanded": true })}
        onClick={(event) => setAnchor(event.currentTarget)}
      >
        <MoreVert />
      </IconButton>
      {anchor && (
        <Menu open id="more-locations-actions-menu" anchorEl={anchor} slotProps={{ list: { id: "long-menu" } }} onClose={close}>
          {entries.map((entry) => entry && drawEntry(entry))}
        </Menu>
      )}
    </OwnPress>
  );
}

/** Stands below a list's last row. */
export function NextPage<Item>({ list, wait }: { list: PagedList<Item>; wait: ReactNode }) {
  // Checked before `hasNextPage`, which can still be true after a failed page. The loader would
  // then stand here in place of the message and ask again on scrolling.
  if (list.isFetchNextPageError)
    return <ReadFailure text="The rest of the list could not be loaded." onReload={() => list.fetchNextPage()} />;
  return list.hasNextPage && <ScrollLoader whileLoading={wait} onScrollTo={() => list.fetchNextPage()} />;
}
