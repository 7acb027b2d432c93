/*
 * Draws the demo topology with Cytoscape as a tree that can be edited. `treeElements` translates
 * nodes and edges into the library's elements, `treePositions` works out where they stand, and
 * `createTreeDiagram` joins the two and returns the handle for rotating, renaming, undoing and
 * destroying. From then on the diagram itself holds the state: edits change its elements and leave
 * the topology alone. Undo relies on a snapshot being taken before a change, so a new kind of edit
 * has to call `remember` first.
 */
import cytoscape, { type ElementDefinition, type NodeSingular, type Position, type StylesheetJson } from "cytoscape";
import { type Direction, demoTopology, ICON_SIZE, makeStatusIconDataUri, statusColor, type TopologyNode } from "./topology";

const LAYER_SPACING = 200;
const SIBLING_SPACING = 130;
const FIT_PADDING = 60;

/**
 * A port with two or more devices becomes a box around them. With one device or none it stays an
 * ordinary node with an icon.
 */
const isGroup = ({ kind, childCount }: TopologyNode) => kind === "port" && childCount > 1;

export function treeElements({ nodes, edges }: typeof demoTopology): ElementDefinition[] {
  // `undefined` is in the type so that the root, which has no parent, can be looked up too.
  const groups = new Set<string | undefined>(nodes.filter(isGroup).map(({ id }) => id));
  return [
    // To the library, `parent` is the group that a node stands in.
    ...nodes.map(({ id, label, kind, status, parent }) => ({
      data: {
        id,
        text: label,
        color: statusColor(status),
        icon: makeStatusIconDataUri(kind, status),
        parent: groups.has(parent) ? parent : undefined,
      },
    })),
    // The box of a group stands for the links to its members.
    ...edges
      .filter(({ source }) => !groups.has(source))
      .map(({ label, status, ...edge }) => ({
        data: { ...edge, text: label, color: status === "online" ? "#333" : statusColor(status) },
        selectable: false,
      })),
  ];
}

/** Leaves stand side by side, and each parent over the middle of its children. A group's members stand in their port's layer. */
function treePositions(direction: Direction) {
  const positions = new Map<string, Position>();
  let leafCount = 0;

  // Works depth first and returns the node's slot across the tree. A leaf takes the next free
  // slot; a parent needs the slots of its children before it can stand over their middle. Two
  // leaves in slots 0 and 1 put their parent in slot 0.5, which is 65 across.
  function place(node: TopologyNode, layer: number): number {
    const children = demoTopology.nodes.filter(({ parent }) => parent === node.id);
    const slots = children.map((child) => place(child, isGroup(node) ? layer : layer + 1));
    const slot = slots.length ? (Math.min(...slots) + Math.max(...slots)) / 2 : leafCount++;
    const [across, along] = [slot * SIBLING_SPACING, layer * LAYER_SPACING];
    // Left to right swaps the axes and doubles the distance between layers: layer 1 lies at y 200
    // in one direction and at x 400 in the other.
    positions.set(node.id, direction === "TB" ? { x: across, y: along } : { x: along * 2, y: across });
    return slot;
  }
  // `buildTopology` puts the root first, and the walk has to start there to reach the whole tree.
  place(demoTopology.nodes[0], 0);
  return positions;
}

/**
 * Where rules overlap, the later one wins, so the rules for groups and for sideways edges must
 * follow the general ones. A node added by hand has no icon and therefore shows its coloured box.
 */
const style: StylesheetJson = [
  {
    selector: "node",
    style: {
      label: "data(text)",
      shape: "round-rectangle",
      width: ICON_SIZE,
      height: ICON_SIZE,
      "background-color": "data(color)",
      "text-valign": "bottom",
      "text-margin-y": 8,
    },
  },
  { selector: "node[icon]:childless", style: { "background-image": "data(icon)", "background-opacity": 0 } },
  {
    selector: ":parent",
    style: {
      "background-color": "#EFEFEF",
      "border-color": "#AAAAAA",
      "border-width": 2,
      "border-style": "dashed",
      "font-weight": "bold",
      "text-valign": "top",
      "text-margin-y": -4,
      padding: "10px",
    },
  },
  {
    selector: "edge",
    style: { width: 3, "line-color": "data(color)", "curve-style": "round-taxi", "taxi-radius": 10, "taxi-direction": "downward" },
  },
  { selector: "edge.sideways", style: { "taxi-direction": "rightward" } },
  {
    selector: 'edge[text != ""]',
    style: {
      "target-label": "data(text)",
      "target-text-offset": 50,
      "text-background-color": "#fff",
      "text-background-opacity": 1,
      "text-background-shape": "roundrectangle",
      "text-background-padding": "3px",
    },
  },
];

export type TreeDiagram = ReturnType<typeof createTreeDiagram>;

/** A double click on the background adds a node; one on a node asks for its text through `onEdit`. */
export function createTreeDiagram(container: HTMLElement, onEdit: (node: { id: string; text: string }) => void) {
  const diagram = cytoscape({ container, style, elements: treeElements(demoTopology), layout: { name: "preset" } });
  const undoSteps: ElementDefinition[][] = [];
  // The clone keeps the snapshot apart from the live elements, so later edits cannot alter it.
  const remember = () => undoSteps.push(structuredClone(diagram.elements().jsons()) as unknown as ElementDefinition[]);

  function arrange(direction: Direction) {
    const positions = treePositions(direction);
    diagram.batch(() => {
      // Only childless nodes are placed, because Cytoscape derives the place and size of a group
      // from its members. Nodes added by hand are not in the map and stay where they are.
      diagram.nodes(":childless").positions((node: NodeSingular) => positions.get(node.id()) ?? node.position());
      diagram.edges().toggleClass("sideways", direction === "LR");
    });
    diagram.fit(undefined, FIT_PADDING);
  }

  // Comes before the node moves, and once for the node under the pointer, so one undo takes back a
  // whole drag even when several selected nodes move along.
  diagram.on("grabon", remember);
  diagram.on("dbltap", ({ target, position }) => {
    // For a tap on the background, Cytoscape gives the diagram itself as the target.
    if (target === diagram) {
      remember();
      diagram.add({ data: { text: "new node", color: "lightblue" }, position });
    } else if (target.isNode()) onEdit({ id: target.id(), text: target.data("text") });
  });
  // Nothing is remembered here, so undo cannot go back past this first arrangement.
  arrange("TB");

  return {
    rotate(direction: Direction) {
      remember();
      arrange(direction);
    },
    rename(id: string, text: string) {
      remember();
      diagram.getElementById(id).data("text", text);
    },
    undo() {
      const elements = undoSteps.pop();
      if (!elements) return;
      // The present elements must go first, since ids are unique within a diagram. The snapshot
      // brings back positions and classes as well, so the direction of the edges returns with the
      // layout.
      diagram.elements().remove();
      diagram.add(elements);
      diagram.fit(undefined, FIT_PADDING);
    },
    destroy: () => diagram.destroy(),
  };
}
