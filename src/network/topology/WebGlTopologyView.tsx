/*
 * Draws the demo network with Sigma, from a graph whose positions are computed beforehand. A
 * layout button only sets the direction; the effect then kills the renderer and builds graph and
 * renderer anew.
 */
import Graph from "graphology";
import { useEffect, useRef, useState } from "react";
import Sigma from "sigma";
import { layerFill } from "sigma/rendering";
import { imageLayer } from "./imageLayer";
import { layeredLayout } from "./layeredLayout";
import { TopologyArea } from "./TopologyArea";
import { type Direction, demoTopology, makeStatusIconDataUri, statusColor } from "./topology";

function buildGraph(direction: Direction) {
  const { nodes, edges } = demoTopology;
  // The layout gets the same box for each node, as nothing has been rendered that could be
  // measured.
  const boxes = nodes.map(({ id }) => ({ id, width: 64, height: 64 }));
  const centreOf = layeredLayout(boxes, edges, direction);
  const graph = new Graph();
  for (const { id, label, kind, status } of nodes) {
    const { x, y } = centreOf(id);
    // The renderer's y axis points up.
    graph.addNode(id, { label, x, y: -y, size: 10, color: "#fff", image: makeStatusIconDataUri(kind, status) });
  }
  // Edges come after all nodes, because graphology throws on an edge whose end is missing, and by
  // default on a second edge between the same two nodes.
  for (const { source, target, status } of edges) graph.addEdge(source, target, { color: statusColor(status) });
  return graph;
}

function useWebGlTopology() {
  const canvasRef = useRef<HTMLDivElement>(null);
  const [direction, setDirection] = useState<Direction>("TB");

  useEffect(() => {
    if (!canvasRef.current) return;
    const graph = buildGraph(direction);
    // Nodes of equal kind and status can share a picture, so each distinct one is passed on once.
    const images = [...new Set(graph.mapNodes((_, { image }) => String(image)))];
    const renderer = new Sigma(graph, canvasRef.current, {
      primitives: { nodes: { variables: { image: { type: "string", default: "" } }, layers: [layerFill(), imageLayer(images)] } },
      settings: { renderEdgeLabels: false, itemSizesReference: "screen", stagePadding: 80 },
    });
    return () => renderer.kill();
  }, [direction]);

  return { canvasRef, onLayout: setDirection };
}

export function WebGlTopologyView() {
  return <TopologyArea {...useWebGlTopology()} />;
}
