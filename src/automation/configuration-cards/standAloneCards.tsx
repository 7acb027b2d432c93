/*
 * Provides self-contained cards for project maintenance, each of which takes its availability and
 * its target from the parent. They share one frame, ActionCard, which sets the ids and shows why
 * an action is disabled, and the cards with a single Manage link go through ManageCard. The
 * services card also keeps the open state of its own snapshot question, whereas clearing a project
 * is left to a handler from the parent.
 */
import Button from "@mui/material/Button";
import { type ReactNode, useState } from "react";
import { Link, useNavigate } from "react-router";
import { SettingsCard } from "~/ui/cards/SettingsCard";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import type { Availability } from "../project-cards/availability";
import { BORDERED_ACTION, ControlRow } from "../project-cards/cardParts";
import { LogsSnapshotModal, useLogsSnapshot } from "./logsSnapshot";

/**
 * The prefix starts the element ids, so it carries its own underscore: "clearProject_" gives
 * "clearProject_card", "clearProject_title" and "clearProject_description".
 */
type FrameProps = Availability & { idPrefix: string; title: string; description: string; children: ReactNode };

/**
 * Disables nothing by itself: the children are passed in ready made, so each card must set the
 * disabled flag on its own buttons as well. The frame uses the flag just to show the reason, which
 * stays hidden while the action is available even if a description was given.
 */
function ActionCard({ idPrefix, title, description, disabled, disabledDescription, children }: FrameProps) {
  return (
    <SettingsCard
      id={`${idPrefix}card`}
      title={title}
      titleTypographyProps={{ id: `${idPrefix}title` }}
      description={description}
      descriptionTypographyProps={{ id: `${idPrefix}description` }}
      action={
        <ControlRow>
          {children}
          <ReasonIcon reason={disabled && disabledDescription} />
        </ControlRow>
      }
    />
  );
}

type LinkCardProps = Availability & { redirectionPath: string };

/**
 * Passes the whole frame on and reads the prefix and the disabled flag from it for the link, so
 * that the button and the reason beside it agree.
 */
function ManageCard({ redirectionPath, ...frame }: LinkCardProps & Omit<FrameProps, "children">) {
  return (
    <ActionCard {...frame}>
      <Button id={`${frame.idPrefix}button`} variant="text" component={Link} to={redirectionPath} disabled={frame.disabled}>
        Manage
      </Button>
    </ActionCard>
  );
}

export function AddControllerCard({ redirectionPath, projectType, ...availability }: LinkCardProps & { projectType: string }) {
  const navigate = useNavigate();
  // With an empty project type a click goes nowhere. Otherwise URLSearchParams encodes the value,
  // so a type such as "a b" arrives as projectType=a+b and cannot break the query string.
  const start = () => projectType && navigate(`${redirectionPath}?${new URLSearchParams({ projectType })}`);
  return (
    <ActionCard
      {...availability}
      idPrefix="addController_"
      title="Add Controller"
      description="Add, register, or manage primary controller and configure project settings."
    >
      <Button id="addController_button" variant="text" disabled={availability.disabled} onClick={start}>
        START NEW PROJECT
      </Button>
    </ActionCard>
  );
}

export function AutomaticProjectBackupsCard(props: LinkCardProps) {
  return (
    <ManageCard
      {...props}
      idPrefix="projectBackups_"
      title="Automatic Project Backups"
      description="Set the schedule for automatic backups of the project."
    />
  );
}

export function TerminalCommandsCard(props: LinkCardProps) {
  return (
    <ManageCard {...props} idPrefix="terminalCommands_" title="Troubleshooting Commands" description="Run diagnostic on the controller." />
  );
}

export function ClearProjectCard({
  handleClearProjectConfirmation: ask,
  ...availability
}: Availability & { handleClearProjectConfirmation(): void }) {
  // The click handler calls ask without arguments, so the mouse event does not reach a parent
  // function that is declared to take none.
  return (
    <ActionCard {...availability} idPrefix="clearProject_" title="Clear Project" description="Clear all settings and start a new project.">
      <Button
        id="clearProject_button"
        variant="outlined"
        color="error"
        sx={BORDERED_ACTION}
        disabled={availability.disabled}
        onClick={() => ask()}
      >
        Clear Project
      </Button>
    </ActionCard>
  );
}

export function ControllerServicesAndLogsCard({ deviceId, redirectionPath, ...availability }: LinkCardProps & { deviceId: string }) {
  const orderSnapshot = useLogsSnapshot(deviceId, "Logs Snapshot can not be downloaded. Please try again.");
  const [isConfirming, setIsConfirming] = useState(false);

  // Closes the question at once without waiting for the order. The hook reports the outcome by
  // itself, so nothing here depends on the answer, and a late one cannot close a question that was
  // opened again.
  function confirm() {
    orderSnapshot();
    setIsConfirming(false);
  }

  return (
    <ActionCard
      {...availability}
      idPrefix="servicesAndLogs_"
      title="Controller Services & Logs"
      description="View controller services and download logs."
    >
      <Button variant="text" component={Link} to={redirectionPath} disabled={availability.disabled}>
        View Services & Logs
      </Button>
      <Button variant="text" disabled={availability.disabled} onClick={() => setIsConfirming(true)}>
        Download Logs Snapshot
      </Button>
      <LogsSnapshotModal isOpen={isConfirming} onConfirm={confirm} onClose={() => setIsConfirming(false)} />
    </ActionCard>
  );
}
