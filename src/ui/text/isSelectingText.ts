/** Of a click on a row or card that opens something: whoever drags over an address wants to copy it. */
export function isSelectingText({ target }: { target: EventTarget }) {
  const selection = getSelection();
  return selection !== null && !selection.isCollapsed && (target as Node).contains(selection.anchorNode);
}
