// Two places where happy-dom departs from the standard, and DOMPurify would drop every tag or let a script through.

// It reads names through Node's own getter, which here knows none of its subclasses.
const nodeName = function (this: Node): string {
  for (let kind = Object.getPrototypeOf(this); kind !== Node.prototype; kind = Object.getPrototypeOf(kind)) {
    const getter = Object.getOwnPropertyDescriptor(kind, "nodeName")?.get;
    if (getter) return getter.call(this);
  }
  return "";
};
Object.defineProperty(Node.prototype, "nodeName", { get: nodeName, configurable: true });

// It removes nodes as it goes, and an iterator must then go on from the node before.
document.createNodeIterator = (root, whatToShow) => {
  const walker = document.createTreeWalker(root, whatToShow);
  const visited: Node[] = [];
  function nextNode() {
    walker.currentNode = visited.findLast((node) => root.contains(node)) ?? root;
    const isRootDue = visited.length === 0 && (walker.whatToShow & (1 << (root.nodeType - 1))) !== 0;
    const node = isRootDue ? root : walker.nextNode();
    if (node) visited.push(node);
    return node;
  }
  return { nextNode } as NodeIterator;
};
