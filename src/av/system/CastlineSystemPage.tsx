/*
 * Puts the whole Castline system into one form with one save. Four polled reads deliver receivers,
 * transmitters, video walls and the diagnostic mode; the three lists become rows, which serve both
 * as the form's values and as the state that a save is compared with. The list cards get the query
 * results themselves, so that each can show its own failure and reload, while the rows reach them
 * through a context. Saving, leaving and the snapshot dialog are held here, above the cards.
 */
import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useQuery } from "@tanstack/react-query";
import { useMemo, useState } from "react";
import { useForm } from "react-hook-form";
import { Link } from "react-router";
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import { useLocationIds } from "~/locations/useLocationIds";
import { locationAddress } from "~/services/session/addresses";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { Footer } from "~/ui/older/form/Footer";
import { FormPage } from "~/ui/older/form/FormPage";
import { PageTitle } from "~/ui/page/PageTitle";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { diagModeQuery, receiversQuery, transmittersQuery, videoWallsQuery } from "../controller/systemQueries";
import { TxSnapshotDialog } from "../controller/TxSnapshotDialog";
import { useCastlineAddresses, useCastlineSystem } from "../controller/useCastlineSystem";
import { CastlineControllerHeader } from "./CastlineControllerHeader";
import { SystemRowsContext } from "./CastlineGroupRow";
import { CastlineSystemSettings } from "./CastlineSystemSettings";
import { CastlineReceiversList, CastlineTransmittersList, CastlineVideoWallsList, Unread } from "./systemLists";
import { type SystemValues, systemRows, toSystemValues } from "./systemValues";
import { useSystemSave } from "./useSystemSave";

/**
 * Spread into each of the four reads, so a change made elsewhere reaches an open page within about
 * half a minute. The rows follow each new answer, and so does what a save regards as unchanged.
 */
const polled = { refetchInterval: 30_000 };

export function CastlineSystemPage() {
  // Until the system is known the ID is an empty string. Using the ID as the key makes React mount
  // a new form when it changes, so that entries and an open snapshot of one controller can't carry
  // over to another.
  const { castlineDeviceId = "", version } = useCastlineSystem() ?? {};
  return <SystemForm key={castlineDeviceId} controllerId={castlineDeviceId} version={version} />;
}

function SystemForm({ controllerId, version }: { controllerId: string; version?: string }) {
  const receivers = useQuery({ ...receiversQuery(controllerId), ...polled });
  const transmitters = useQuery({ ...transmittersQuery(controllerId), ...polled });
  const walls = useQuery({ ...videoWallsQuery(controllerId), ...polled });
  const mode = useQuery({ ...diagModeQuery(controllerId), ...polled });
  // Just the loading state is used. The header card gets nothing but the ID, and waiting for the
  // controller here lets it appear together with the other cards.
  const { isLoading: isControllerLoading } = useDeviceFacts(controllerId);
  // Depends on the data alone, so a mere change of fetching state doesn't build new rows. A list
  // without an answer adds no rows.
  const rows = useMemo(
    () => systemRows({ receivers: receivers.data, transmitters: transmitters.data, walls: walls.data }),
    [receivers.data, transmitters.data, walls.data],
  );

  const form = useForm<SystemValues>({ mode: "onChange" });
  const save = useSystemSave(form, { controllerId, rows, mode: mode.data });
  // Holds the video endpoint ID of the open snapshot; undefined means closed. The check below
  // compares with undefined, so an ID of 0 would still open the dialog.
  const [snapshotOf, setSnapshotOf] = useState<number>();
  const { goBackOr } = useLeaveScreen();
  const category = locationAddress(useLocationIds(), "categories/entertainment/configuration");
  // Shared by the back arrow and the cancel button, so that both leave in the same way.
  const leave = () => goBackOr(category);

  const addWall = (
    <Button component={Link} to={useCastlineAddresses().newWall} variant="text" startIcon={<AddIcon />}>
      Add
    </Button>
  );
  // A read counts as fetched after a failure too, so one refused list ends the loading and shows
  // its message instead of holding up the page.
  const reads = [receivers, transmitters, walls, mode];
  // One answer is enough to allow saving, since a list that failed has no rows and can't be
  // written. An empty list is truthy and counts as an answer; null doesn't.
  const isAnyRead = reads.some(({ data }) => data);
  // The cards come together: each one's length decides where the next one stands.
  const isLoading = isControllerLoading || reads.some(({ isFetched }) => !isFetched);
  const footer = <Footer closeButtonContent="cancel" confirmButtonContent="save" confirmButtonDisabled={!isAnyRead} onCancel={leave} />;

  // The context holds the rows of all lists rather than those of one card, because receivers and
  // walls share their numbers and a duplicate may stand in another card.
  return (
    <SystemRowsContext value={rows}>
      <FormPage
        header={
          <PageTitle
            backArrow
            backClickHandler={leave}
            title="Castline System Management"
            description="Configure the index number, names, and settings for Castline transmitters, receivers, and video walls"
          />
        }
        noPadding
        useFormMethods={form}
        values={toSystemValues(rows, mode.data)}
        footer={footer}
        onSubmit={save}
      >
        <Stack sx={{ gap: 3, pb: 3 }}>
          {isLoading ? (
            <PageLoadingIndicator />
          ) : (
            <>
              <ConfigureCard title="Castline Controller">
                <CastlineControllerHeader controllerId={controllerId} />
              </ConfigureCard>
              <ConfigureCard title="Castline System Settings" noPadding={Boolean(mode.data)}>
                {mode.data ? (
                  <CastlineSystemSettings controllerId={controllerId} mode={mode.data} version={version} />
                ) : (
                  <Unread read={mode} text="The system settings could not be read." />
                )}
              </ConfigureCard>
              <CollapseCard title="Receivers">
                <CastlineReceiversList controllerId={controllerId} receivers={receivers} walls={walls} />
              </CollapseCard>
              <CollapseCard title="Transmitters">
                <CastlineTransmittersList controllerId={controllerId} transmitters={transmitters} onViewSnapshot={setSnapshotOf} />
              </CollapseCard>
              <CollapseCard title="Video Walls" endAdornment={addWall}>
                <CastlineVideoWallsList controllerId={controllerId} receivers={receivers} walls={walls} />
              </CollapseCard>
            </>
          )}
        </Stack>
      </FormPage>
      {snapshotOf !== undefined && (
        <TxSnapshotDialog controllerId={controllerId} videoEndpointId={snapshotOf} onClose={() => setSnapshotOf(undefined)} />
      )}
    </SystemRowsContext>
  );
}
