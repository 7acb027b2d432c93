/*
 * Lists a device's scenes with their zones, volume and sources summed up, and runs one from its
 * row's menu. The scenes give the rows, while the zones and sources supply the names that
 * toSceneRow puts into them. Running a scene goes through the stored zones, since a scene changes
 * what the zones play.
 */
import PlayArrowIcon from "@mui/icons-material/PlayArrow";
import type { WidgetProps } from "~/device-page/WidgetProps";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { Explanation } from "~/ui/text/Explanation";
import { useCommand } from "~/ui/writes/useCommand";
import { useFetchAurixScenesQuery, usePostAurixRunsceneV1Mutation } from "../scenes/scenes.slice";
import { useGetAurixSourcesV1Query } from "../sources/sources.slice";
import { storedZones, useGetAurixZonesV1Query } from "../zones/zones.slice";
import { SystemTable } from "./SystemTable";
import { toSceneRow } from "./sceneRow";

type Row = ReturnType<typeof toSceneRow> & { runScene(): void };

/**
 * The names are passed as an explanation only where the cell says "Multiple"; otherwise the cell
 * already says all there is.
 */
function Summary({ text, type, names }: { text: unknown; type: string; names: string }) {
  return (
    <Explanation describeChild placement="top" title={type === "Multiple" ? names : ""}>
      <span>{String(text)}</span>
    </Explanation>
  );
}

const columns: GridColumn<Row>[] = [
  { field: "sceneName", headerName: "Name", minWidth: 120, flex: 1, isTitle: true },
  {
    field: "zones",
    headerName: "Zones",
    isImportant: true,
    minWidth: 100,
    flex: 1,
    // A single zone is shown by name. In other cases the kind of selection is shown, and the names
    // move to the explanation.
    valueGetter: (_, { zone, zoneName }) => (zone.type === "One" ? zoneName : zone.type),
    renderCell: ({ value, row }) => <Summary text={value} type={row.zone.type} names={row.zoneName} />,
  },
  { field: "volume", headerName: "Volume", isImportant: true, minWidth: 100, flex: 1 },
  {
    field: "source",
    headerName: "Source",
    isImportant: true,
    minWidth: 100,
    flex: 1,
    // The field itself holds "None", "One" or "Multiple", which decides about the explanation; the
    // cell needs the name.
    valueGetter: (_, row) => row.sourceName,
    renderCell: ({ value, row }) => <Summary text={value} type={row.source} names={row.sourceNamesList} />,
  },
  {
    field: "Actions",
    headerName: "",
    type: "actions",
    align: "right",
    getActions: ({ row }) => [{ label: "Run Scene", icon: <PlayArrowIcon />, showInMenu: true, onClick: row.runScene }],
  },
];

export default function AurixScenesWidget({ deviceId }: WidgetProps) {
  const scenes = useFetchAurixScenesQuery({ deviceId });
  const zones = useGetAurixZonesV1Query({ deviceId });
  const sources = useGetAurixSourcesV1Query({ deviceId });
  const [postRunScene] = usePostAurixRunsceneV1Mutation();
  const { run } = useCommand();

  const updateRunScene = (id: number) =>
    run({
      send: () => storedZones(deviceId).write(() => postRunScene({ deviceId, id }).unwrap()),
      success: "Successfully updated scene",
      failure: "Unable to run scene",
    });

  // Zones or sources not read yet count as empty lists. Such rows lack names, but the table shows
  // as loading until all three reads have data.
  const rows: Row[] = (scenes.currentData?.scenes ?? []).map((scene) => ({
    ...toSceneRow(scene, zones.currentData?.zones ?? [], sources.currentData?.sources ?? []),
    runScene: () => updateRunScene(scene.id),
  }));
  return <SystemTable id="AURIXScenes" title="Scenes" reads={[scenes, zones, sources]} columns={columns} rows={rows} />;
}
