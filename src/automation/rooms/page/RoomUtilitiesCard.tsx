/*
 * Gives small screens a collapsible card with the room actions, and exports the refresh button
 * that wide screens use on its own. Whether there is a project and a registered controller comes
 * from RoomsProjectContext, while the pending changes and the sync action come in as props.
 * Collapsed, the card marks waiting changes with an icon; expanded, the caption under the refresh
 * button says the same.
 */
import Add from "@mui/icons-material/Add";
import ExpandLess from "@mui/icons-material/ExpandLess";
import ExpandMore from "@mui/icons-material/ExpandMore";
import NotificationImportant from "@mui/icons-material/NotificationImportant";
import Refresh from "@mui/icons-material/Refresh";
import Button from "@mui/material/Button";
import Card from "@mui/material/Card";
import CardActionArea from "@mui/material/CardActionArea";
import Collapse from "@mui/material/Collapse";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { use, useState } from "react";
import { RoomDialog } from "../details/RoomDialog";
import { RoomsProjectContext } from "../RoomsProjectContext";
import type { ProjectSync } from "./useRoomsState";

/** What a wide screen has below the side menu. */
export function RoomUtilitiesCard(sync: ProjectSync) {
  const { hasOrrinProject, primary } = use(RoomsProjectContext);
  // Starts collapsed. The contents are unmounted on collapse, so the create button's own state
  // does not outlast it.
  const [isExpanded, setIsExpanded] = useState(false);

  return (
    <Card variant="outlined">
      <CardActionArea aria-expanded={isExpanded} sx={{ display: "flex", gap: 1, px: 3, py: 2 }} onClick={() => setIsExpanded(!isExpanded)}>
        <Typography component="span" sx={{ flex: 1, fontWeight: 500 }}>
          Room Utilities
        </Typography>
        {!isExpanded && hasOrrinProject && sync.hasUnappliedChanges && (
          <NotificationImportant color="error" titleAccess="Changes are waiting" />
        )}
        {isExpanded ? <ExpandLess /> : <ExpandMore />}
      </CardActionArea>
      <Collapse in={isExpanded} unmountOnExit>
        <Stack spacing={1} sx={{ alignItems: "flex-start", px: 2, pb: 2 }}>
          <CreateRoomButton />
          {hasOrrinProject && <RefreshProjectButton {...sync} isControllerRegistered={primary?.registered} />}
        </Stack>
      </Collapse>
    </Card>
  );
}

/**
 * The dialog stays mounted and is opened and closed through its props; it gets the setter and so
 * can close itself.
 */
function CreateRoomButton() {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Button id="addRoom__button" variant="text" size="small" startIcon={<Add />} onClick={() => setIsOpen(true)}>
        Create New Room
      </Button>
      <RoomDialog roomInsertModalOpen={isOpen} setRoomInsertModalOpen={setIsOpen} />
    </>
  );
}

/**
 * The default also applies when undefined is passed, as happens without a primary controller; only
 * an explicit false blocks the button. It is disabled too when there are no changes to apply, so
 * after a successful sync it turns itself off.
 */
export function RefreshProjectButton({ isControllerRegistered = true, ...sync }: ProjectSync & { isControllerRegistered?: boolean }) {
  return (
    <Stack sx={{ alignItems: "flex-start" }}>
      <Button
        data-testid="room-utilities-refresh-project-button"
        variant="text"
        size="small"
        startIcon={<Refresh />}
        disabled={!sync.hasUnappliedChanges || !isControllerRegistered}
        onClick={sync.handleSyncProject}
      >
        REFRESH PROJECT
      </Button>
      {sync.hasUnappliedChanges && (
        <Typography data-testid="room-utilities-unapplied-changes-label" variant="caption" sx={{ color: "ink.error", pl: 1 }}>
          Unapplied changes
        </Typography>
      )}
    </Stack>
  );
}
