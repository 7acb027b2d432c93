/*
 * Draws one row with an icon, a name, an optional select, a status and actions, and below it a
 * body that can be unfolded. Two paths lead to `linksTo`: the name is a real link, and a click on
 * a bare part of the row navigates through `openRow`. The styled `Row` places its children by
 * their class names. Each row keeps its own `isOpen`, which `ExpandButton` changes.
 */
import Box from "@mui/material/Box";
import Collapse from "@mui/material/Collapse";
import { styled } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { type MouseEvent, type ReactNode, useState } from "react";
import { Link, useNavigate } from "react-router";
import { FontIcon, type FontIconProps } from "~/ui/icons/FontIcon";
import { ExpandButton } from "../controller/ExpandButton";

/**
 * The class names of the children are tied to the grid areas here, so rename them in both places.
 * On wide screens a name without a select beside it stretches over the select's column. Below
 * `md`, a select gets a line of its own, and the `:has` rule adds that line only when there is
 * one.
 */
const Row = styled("div")(({ theme }) => ({
  display: "grid",
  alignItems: "center",
  gap: theme.spacing(1, 2),
  padding: theme.spacing(1.5, 1),
  cursor: "pointer",
  gridTemplate: '"icon name select info actions" / 40px minmax(0, 1fr) minmax(0, 1fr) minmax(0, 1fr) 200px',
  "&:hover": { backgroundColor: theme.palette.action.hover },
  "&[data-disabled=true]": { pointerEvents: "none", "& > .icon, & > .actions": { opacity: 0.5 } },
  "& > .icon": { gridArea: "icon", display: "grid", justifyItems: "center" },
  "& > .name": { gridArea: "name", minWidth: 0 },
  [theme.breakpoints.up("md")]: { "&:not(:has(> .select)) > .name": { gridColumnEnd: "select-end" } },
  "& > .select": { gridArea: "select", minWidth: 0 },
  "& > .info": { gridArea: "info", display: "flex", flexWrap: "wrap", columnGap: theme.spacing(2) },
  "& > .actions": { gridArea: "actions", display: "flex", alignItems: "center", justifyContent: "flex-end" },
  [theme.breakpoints.down("md")]: {
    gridTemplate: '"icon name name" "info info actions" / 40px minmax(0, 1fr) auto',
    "&:has(> .select)": { gridTemplateAreas: '"icon name name" "select select select" "info info actions"' },
  },
}));

export type CollapseItemProps = {
  icon: FontIconProps["variant"];
  iconDescription?: string;
  name: string;
  /**
   * Tested against undefined rather than for truth, so 0 is shown as "ID: 0".
   */
  nameDescription?: number;
  vwallName?: string;
  select?: ReactNode;
  status?: string;
  statusDetails?: string;
  actions?: ReactNode;
  disabled?: boolean;
  /**
   * Not used while the row is disabled, so such a row may pass an empty text.
   */
  linksTo: string;
  /**
   * Router state handed over by both the name's link and a click on the row, so the target gets
   * the same either way.
   */
  linkState?: object;
  /** With a title, the children are a body that starts folded. */
  collapseTitle?: string;
  /**
   * Mounted when the body is first unfolded and kept mounted when it is folded again, so their
   * state survives.
   */
  children?: ReactNode;
};

/** A row of the controller's info widget: an output, an input or a wall. */
export function CollapseItem(props: CollapseItemProps) {
  const { icon, iconDescription, name, nameDescription, vwallName, select, status, statusDetails, actions, disabled } = props;
  const { linksTo, linkState, collapseTitle, children } = props;
  const [isOpen, setIsOpen] = useState(false);
  const navigate = useNavigate();

  // Links, buttons and the select handle their own clicks. Without the `closest` test, a click on
  // the name would navigate twice and a click on an action would also leave the page.
  function openRow({ target, currentTarget: row }: MouseEvent<HTMLElement>) {
    // React also hands the row the clicks in its select's menu, which stands elsewhere in the page.
    const isOnBareRow = target instanceof Element && row.contains(target) && !target.closest("a, button, .select");
    // `pointerEvents` in the styles stops only the pointer; a click raised by script still arrives
    // here, hence the second test.
    if (isOnBareRow && !disabled) navigate(linksTo, { state: linkState });
  }

  // A disabled name gets no link props at all and is plain text that cannot be focused or
  // followed.
  const link = disabled ? {} : { component: Link, to: linksTo, state: linkState };
  return (
    <Box role="group" aria-label={name} sx={{ "& + &": { borderTop: 1, borderColor: "divider" } }}>
      <Row data-disabled={disabled} onClick={openRow}>
        <div className="icon">
          <FontIcon variant={icon} color={status === "disconnected" ? "gray" : "primary"} sx={{ fontSize: "1.75rem" }} />
          {iconDescription && <Note>{iconDescription}</Note>}
        </div>
        <div className="name">
          <Typography {...link} noWrap title={name} color="textPrimary" sx={{ display: "block", fontWeight: 500, textDecoration: "none" }}>
            {name}
          </Typography>
          {nameDescription !== undefined && <Note>ID: {nameDescription}</Note>}
          {vwallName && <Note>Video Wall: {vwallName}</Note>}
        </div>
        {select && <div className="select">{select}</div>}
        <div className="info">
          <Typography variant="body2">{status}</Typography>
          <Note>{statusDetails}</Note>
        </div>
        <div className="actions">
          {actions}
          {collapseTitle && <ExpandButton label={collapseTitle} isOpen={isOpen} onToggle={setIsOpen} />}
          <FontIcon variant="arrow-right" color="gray" sx={{ fontSize: "1.5rem" }} />
        </div>
      </Row>
      {collapseTitle && (
        <Collapse in={isOpen} mountOnEnter>
          <Box sx={{ pl: { xs: 1, sm: 5 }, "& > [role=group]:nth-of-type(odd)": { bgcolor: "action.hover" } }}>
            <Typography variant="subtitle1" component="h4" sx={{ my: 1 }}>
              {collapseTitle}
            </Typography>
            {children}
          </Box>
        </Collapse>
      )}
    </Box>
  );
}

function Note({ children }: { children: ReactNode }) {
  return (
    <Typography variant="body2" color="textSecondary">
      {children}
    </Typography>
  );
}
