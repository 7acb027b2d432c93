import Box from "@mui/material/Box";
import Collapse from "@mui/material/Collapse";
import { useState } from "react";
import { SideScrollBox } from "~/ui/cards/SideScrollBox";
import { sxList } from "~/ui/theme/sxList";
import { ConfigurationToggle, type ConfigurationToggleProps } from "./ConfigurationToggle";
import { ExpandArrow } from "./ExpandArrow";
import { dividerBorder } from "./WidgetSurface";

/** The children stand in a row that scrolls sideways; one that should fill the card takes `width: "100%"`. */
export function DeviceWidgetCollapsible({ children, sx, ...props }: ConfigurationToggleProps) {
  const [isOpen, setIsOpen] = useState(true);
  return (
    <ConfigurationToggle
      v2
      action={<ExpandArrow isExpanded={isOpen} />}
      isExpanded={isOpen}
      onTitleBarClick={() => setIsOpen(!isOpen)}
      // The room under the title belongs to the body, so that it folds away with it.
      sx={[dividerBorder, { gap: 0 }, ...sxList(sx)]}
      {...props}
    >
      <Collapse in={isOpen} timeout="auto" unmountOnExit>
        <Box sx={{ pt: props.title ? 3 : 0 }}>
          <SideScrollBox sx={{ "& > :not(* + *)": { ml: 0 }, "& > :last-child": { mr: 0 } }}>{children}</SideScrollBox>
        </Box>
      </Collapse>
    </ConfigurationToggle>
  );
}
