/*
 * Draws the row above a field: the label with its tooltip and loading ring at the left, the
 * character count and the validated mark pushed to the right.
 */
import CircularProgress from "@mui/material/CircularProgress";
import { styled } from "@mui/material/styles";
import type { ReactNode } from "react";
import { FontIcon } from "../../icons/FontIcon";
import { colors, labelTextStyle, sizes } from "../../theme/ThemeTokens";
import { TooltipGlyph } from "./TooltipGlyph";

type Props = {
  label?: ReactNode;
  /** The id of the label itself, for fields that a label element can't point at. */
  id?: string;
  htmlFor?: string;
  tooltip?: ReactNode;
  /**
   * Zero is shown too, since only undefined leaves the count out.
   */
  remainingChars?: number;
  isLoading?: boolean;
  isValidated?: boolean;
  /**
   * Stands beside the check mark and is not shown without `isValidated`.
   */
  validatedText?: string;
  className?: string;
};

const Row = styled("div")({
  ...labelTextStyle,
  display: "flex",
  alignItems: "center",
  gap: sizes.xxsmall,
  minHeight: sizes.normal,
  marginBottom: sizes.xxsmall,
  color: colors.gray.dark,
});

/**
 * The automatic left margin takes up the free space of the row and so moves the remark to its
 * right end.
 */
const Remark = styled("span")({
  display: "inline-flex",
  alignItems: "center",
  gap: sizes.xxsmall,
  marginLeft: "auto",
  textTransform: "none",
});

export function LegacyFieldLabel({ label, id, htmlFor, tooltip, remainingChars, isLoading, isValidated, validatedText, className }: Props) {
  // `isLoading` alone does not bring up the row: a field without label, tooltip, mark or count
  // gets no ring either.
  if (!label && !tooltip && !isValidated && remainingChars === undefined) return null;
  return (
    <Row className={className}>
      <label id={id} htmlFor={htmlFor}>
        {label}
      </label>
      {tooltip && <TooltipGlyph variant="more-info" color="info" size="normal" content={tooltip} />}
      {isLoading && <CircularProgress size={12} aria-label="Loading" />}
      {remainingChars !== undefined && <Remark title="Characters remaining">{remainingChars}</Remark>}
      {isValidated && (
        <Remark>
          <FontIcon variant="check-round" color="success" size="normal" />
          {validatedText}
        </Remark>
      )}
    </Row>
  );
}
