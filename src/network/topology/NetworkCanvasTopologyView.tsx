/*
 * Draws the demo network on a canvas with vis-network. The network is created once, when the
 * element is mounted, and destroyed with it. A layout button changes the options of that living
 * network and fits the view, so the data is not built again.
 */
import { useEffect, useRef } from "react";
import { DataSet } from "vis-data";
import { type Edge, Network, type Node, type Options } from "vis-network";
import { TopologyArea } from "./TopologyArea";
import { type Direction, demoTopology, makeStatusIconDataUri, statusColor } from "./topology";

/**
 * vis-network calls top to bottom "UD", so "TB" has to be translated; "LR" is the same in both.
 */
const hierarchy = (direction: Direction) => ({
  hierarchical: {
    enabled: true,
    direction: direction === "LR" ? "LR" : "UD",
    sortMethod: "directed",
    shakeTowards: "roots",
    nodeSpacing: 150,
  },
});

const networkCanvasOptions: Options = {
  layout: hierarchy("TB"),
  physics: false,
  edges: { color: "#000000", width: 3 },
  nodes: {
    shape: "circularImage",
    imagePadding: 4,
    size: 20,
    font: { size: 16, background: "rgba(255,255,255,0.7)" },
    color: { background: "#ffffff" },
    margin: { top: 10, right: 10, bottom: 10, left: 10 },
  },
};

function networkData() {
  const nodes = demoTopology.nodes.map(({ kind, status, ...node }): Node => {
    return { ...node, image: makeStatusIconDataUri(kind, status), color: { border: statusColor(status), background: "#ffffff" } };
  });
  const edges = demoTopology.edges.map(({ id, source, target, label, status }): Edge => {
    // Only an offline edge gets a colour of its own. The others leave the key out and so take the
    // black from the options.
    return { id, from: source, to: target, label, ...(status === "offline" && { color: statusColor(status) }) };
  });
  return { nodes: new DataSet(nodes), edges: new DataSet(edges) };
}

function useNetworkCanvasTopology() {
  const canvasRef = useRef<HTMLDivElement>(null);
  const network = useRef<Network>(undefined);

  useEffect(() => {
    if (!canvasRef.current) return;
    network.current = new Network(canvasRef.current, networkData(), networkCanvasOptions);
    // Frees the canvas and the listeners of the network when the view unmounts.
    return () => network.current?.destroy();
  }, []);

  function onLayout(direction: Direction) {
    // `physics: false` goes along with each new layout so that the nodes stay where the hierarchy
    // puts them.
    network.current?.setOptions({ layout: hierarchy(direction), physics: false });
    network.current?.fit();
  }

  return { canvasRef, onLayout };
}

export function NetworkCanvasTopologyView() {
  return <TopologyArea {...useNetworkCanvasTopology()} />;
}
