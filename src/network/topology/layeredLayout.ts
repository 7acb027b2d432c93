/*
 * Arranges boxes in layers along their edges with dagre, for the renderers that need positions
 * from outside.
 */
import { Graph, layout } from "@dagrejs/dagre";
import type { Direction } from "./topology";

type Box = { id: string; width: number; height: number };

/** Answers with the centre of each node, by its id. */
export function layeredLayout(boxes: Box[], edges: { source: string; target: string }[], direction: Direction) {
  const graph = new Graph();
  graph.setGraph({ rankdir: direction, ranker: "network-simplex", nodesep: 80, ranksep: 120, marginx: 50, marginy: 50 });
  for (const { id, width, height } of boxes) graph.setNode(id, { width, height });
  // dagre writes its result into the edge's label, so each edge needs an object.
  for (const { source, target } of edges) graph.setEdge(source, target, {});
  layout(graph);
  // The id has to be one of `boxes`.
  return (id: string): { x: number; y: number } => graph.node(id);
}
