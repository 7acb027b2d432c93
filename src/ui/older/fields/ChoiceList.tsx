import { styled } from "@mui/material/styles";
import type { ReactNode } from "react";
import { colors, sizes } from "../../theme/ThemeTokens";

type Props = {
  id: string;
  label: string;
  lines: ReactNode[];
  activeIndex: number;
  onChoose: (index: number) => void;
  header?: ReactNode;
  footer?: ReactNode;
};

const Lines = styled("div")({ position: "relative", maxHeight: "min(300px, 40vh)", overflowY: "auto" });
const linePadding = `10px ${sizes.small}`;

const Line = styled("div")(({ theme }) => ({
  padding: linePadding,
  fontWeight: 400,
  cursor: "pointer",
  "&:hover": { background: theme.palette.action.hover },
  "&[aria-selected=true]": { background: theme.palette.action.selected },
}));

export const ListRemark = styled("div")({ padding: linePadding, color: colors.gray.dark, fontWeight: 400, overflowWrap: "anywhere" });

/** What a text field needs to steer the `ChoiceList` with this id. */
export const comboboxProps = (listId: string, isOpen: boolean, activeIndex: number) =>
  ({
    role: "combobox",
    autoComplete: "off",
    "aria-expanded": isOpen,
    "aria-controls": isOpen ? listId : undefined,
    "aria-activedescendant": isOpen && activeIndex >= 0 ? `${listId}-${activeIndex}` : undefined,
  }) as const;

// Scrolls the list alone: `scrollIntoView` would move the page to a pop-up that is not placed yet.
function keepInView(line: HTMLElement | null) {
  const list = line?.parentElement;
  if (!line || !list) return;
  list.scrollTop = Math.min(line.offsetTop, Math.max(list.scrollTop, line.offsetTop + line.offsetHeight - list.clientHeight));
}

/** The list under a text field. The focus stays in the field, which handles the keys. */
export function ChoiceList({ id, label, lines, activeIndex, onChoose, header, footer }: Props) {
  return (
    <div role="none" onMouseDown={(event) => event.preventDefault()}>
      {header}
      <Lines id={id} role="listbox" aria-label={label} tabIndex={-1}>
        {lines.map((line, index) => (
          <Line
            // biome-ignore lint/suspicious/noArrayIndexKey: lines hold no state and may repeat
            key={index}
            id={`${id}-${index}`}
            role="option"
            aria-selected={index === activeIndex}
            ref={index === activeIndex ? keepInView : undefined}
            onClick={() => onChoose(index)}
          >
            {line}
          </Line>
        ))}
      </Lines>
      {footer}
    </div>
  );
}
