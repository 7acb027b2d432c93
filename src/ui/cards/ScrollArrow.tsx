import ChevronLeft from "@mui/icons-material/ChevronLeft";
import ChevronRight from "@mui/icons-material/ChevronRight";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import { useTheme } from "@mui/material/styles";
import type { MouseEventHandler } from "react";
import { colors, zIndexLayers } from "../theme/ThemeTokens";

type Props = {
  side: "left" | "right";
  isShown: boolean;
  onClick: MouseEventHandler;
  /** The button's id and the chevron's test id. */
  id?: string;
  /** Where the row's content begins. */
  top?: string;
  /** How far above the row's end its content ends. */
  bottom?: string;
  maxHeight?: string;
  look: "shadow" | "plain" | "gray";
};

/** The strip that covers one end of a row while there is more to see beyond it. */
export function ScrollArrow({ side, isShown, onClick, id, top = "0", bottom = "0", maxHeight, look }: Props) {
  const { palette } = useTheme();
  const Chevron = side === "left" ? ChevronLeft : ChevronRight;
  const edgeColor = look === "gray" ? colors.gray.lighter : palette.background.default;
  return (
    <Box
      sx={{
        position: "absolute",
        top,
        bottom,
        [side]: 0,
        zIndex: zIndexLayers.dropdowns,
        display: "flex",
        maxHeight,
        background: `linear-gradient(to ${side}, transparent, ${edgeColor} 30%)`,
        boxShadow: look === "shadow" ? `inset ${side === "left" ? 8 : -8}px 0 8px -8px rgba(0, 0, 0, 0.3)` : undefined,
        opacity: isShown ? 1 : 0,
        visibility: isShown ? "visible" : "hidden",
        transition: "opacity 0.3s, visibility 0.3s",
      }}
    >
      <IconButton id={id} color="primary" aria-label={`Scroll ${side}`} onClick={onClick} sx={{ borderRadius: 0 }}>
        <Chevron data-testid={id} />
      </IconButton>
    </Box>
  );
}
