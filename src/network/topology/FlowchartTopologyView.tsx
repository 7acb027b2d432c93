/*
 * Draws the demo network with React Flow, as icons joined by labelled edges. The nodes start
 * stacked at the origin, because the layout needs their rendered sizes. Once React Flow has
 * measured them, `useFlowchartTopology` lays them out from top to bottom a single time; after
 * that, only the two buttons of `TopologyArea` lay them out again. Nodes and edges live in React
 * Flow's state hooks, so dragging a node changes the same list that the next layout reads.
 */
import "@xyflow/react/style.css";
import Box from "@mui/material/Box";
import {
  Background,
  BaseEdge,
  Controls,
  type Edge,
  EdgeLabelRenderer,
  type EdgeProps,
  getSmoothStepPath,
  Handle,
  type Node,
  type NodeProps,
  Position,
  ReactFlow,
  ReactFlowProvider,
  useEdgesState,
  useNodesState,
  useReactFlow,
} from "@xyflow/react";
import { useEffect, useEffectEvent, useRef } from "react";
import { layeredLayout } from "./layeredLayout";
import { TopologyArea } from "./TopologyArea";
import { type Direction, demoTopology, makeStatusIconDataUri, type NodeStatus, statusColor } from "./topology";

type DeviceNode = Node<{
  label: string;
  kind: string;
  status: NodeStatus;
  parent?: string;
  isStartedPoint: boolean;
  isEndedPoint: boolean;
}>;
type LabeledEdge = Edge<{ topLabel?: string; bottomLabel?: string }>;

/**
 * Pixels between the middle of an edge and each label: with the middle at y 100, the top label is
 * centred at 80 and the bottom one at 120.
 */
const LABEL_OFFSET = 20;

function TopologyDeviceNode({ data: { label, kind, status, isStartedPoint, isEndedPoint } }: NodeProps<DeviceNode>) {
  return (
    <Box sx={{ display: "grid", justifyItems: "center", px: 1, color: statusColor(status), fontSize: 14, fontWeight: 500 }}>
      {!isStartedPoint && <Handle type="target" position={Position.Left} />}
      <img alt="" src={makeStatusIconDataUri(kind, status)} width={40} height={40} />
      {label}
      {!isEndedPoint && <Handle type="source" position={Position.Right} />}
    </Box>
  );
}

const labelStyle = {
  position: "absolute",
  px: 1,
  border: 1,
  borderColor: "grey.300",
  borderRadius: 1,
  bgcolor: "common.white",
  color: "common.black",
  fontSize: 12,
};

function LabeledTopologyEdge(props: EdgeProps<LabeledEdge>) {
  const [path, x, y] = getSmoothStepPath(props);
  // An empty or missing text draws no box. The first translate centres the box on its own size,
  // the second moves it to the edge.
  const label = (text: string | undefined, offset: number) =>
    text && (
      <Box className="nodrag nopan" sx={labelStyle} style={{ transform: `translate(-50%, -50%) translate(${x}px, ${y + offset}px)` }}>
        {text}
      </Box>
    );
  return (
    <>
      <BaseEdge path={path} style={props.style} />
      <EdgeLabelRenderer>
        {label(props.data?.topLabel, -LABEL_OFFSET)}
        {label(props.data?.bottomLabel, LABEL_OFFSET)}
      </EdgeLabelRenderer>
    </>
  );
}

/**
 * Kept outside the components so that the object stays the same between renders; React Flow
 * expects stable type maps.
 */
const nodeTypes = { device: TopologyDeviceNode };
const edgeTypes = { labeled: LabeledTopologyEdge };

const firstNodes = demoTopology.nodes.map(({ id, label, kind, status, parent, childCount }): DeviceNode => {
  // A node without a parent gets no incoming handle, and a childless node below it gets no
  // outgoing one. A root keeps its outgoing handle even with no children.
  const ends = { isStartedPoint: !parent, isEndedPoint: Boolean(parent) && childCount === 0 };
  return {
    id,
    type: "device",
    position: { x: 0, y: 0 },
    data: { label, kind: kind === "device" ? "scanner" : kind, status, parent, ...ends },
  };
});

const firstEdges = demoTopology.edges.map(({ label, status, ...edge }): LabeledEdge => {
  return { ...edge, type: "labeled", data: { topLabel: label }, style: { stroke: statusColor(status) } };
});

/**
 * A node that has not been measured counts as 0 by 0, which `isMeasured` takes as not ready.
 */
const boxOf = ({ id, measured }: DeviceNode) => ({ id, width: measured?.width ?? 0, height: measured?.height ?? 0 });

function useFlowchartTopology() {
  const [nodes, setNodes, onNodesChange] = useNodesState(firstNodes);
  const [edges, , onEdgesChange] = useEdgesState(firstEdges);
  const { fitView } = useReactFlow();

  function layOut(direction: Direction) {
    const centreOf = layeredLayout(nodes.map(boxOf), edges, direction);
    setNodes(
      nodes.map((node) => {
        const { width, height } = boxOf(node);
        const { x, y } = centreOf(node.id);
        // The layout answers with centres, while React Flow places a node by its top left corner.
        // A node of 80 by 60 centred at (200, 100) goes to (160, 70).
        return { ...node, position: { x: x - width / 2, y: y - height / 2 } };
      }),
    );
    // Waits a frame so that the view is fitted to the new positions, not the old ones.
    requestAnimationFrame(() => fitView({ padding: "10%", duration: 400 }));
  }

  const isMeasured = nodes.map(boxOf).every(({ width, height }) => width && height);
  const isLaidOut = useRef(false);
  // Reads the nodes of the latest render, sizes included, without making them a dependency of the
  // effect.
  const layOutFirst = useEffectEvent(() => layOut("TB"));
  useEffect(() => {
    if (!isMeasured || isLaidOut.current) return;
    // Marks the first layout as done, so a later change in measurement does not undo what the user
    // has moved.
    isLaidOut.current = true;
    layOutFirst();
  }, [isMeasured]);

  return { nodes, edges, onNodesChange, onEdgesChange, layOut };
}

function Flowchart() {
  const { layOut, ...graph } = useFlowchartTopology();
  return (
    <TopologyArea onLayout={layOut}>
      <ReactFlow {...graph} nodeTypes={nodeTypes} edgeTypes={edgeTypes} minZoom={0.1}>
        <Background />
        <Controls />
      </ReactFlow>
    </TopologyArea>
  );
}

/**
 * `useReactFlow` in `Flowchart` is called outside `ReactFlow` itself, so the provider has to sit
 * one component higher.
 */
export function FlowchartTopologyView() {
  return (
    <ReactFlowProvider>
      <Flowchart />
    </ReactFlowProvider>
  );
}
