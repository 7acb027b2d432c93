/*
 * Draws a search glyph that turns from gray to primary while active, and a clear button that, as
 * an `IconButton`, doesn't submit its form.
 */
import { FontIcon } from "../../icons/FontIcon";
import { FieldButton } from "./fieldLook";

export function SearchGlyph({ isActive }: { isActive: boolean }) {
  return <FontIcon variant="search" size="large" color={isActive ? "primary" : "gray"} />;
}

export function ClearButton({ id, onClick }: { id?: string; onClick: () => void }) {
  return (
    <FieldButton id={id} aria-label="Clear" onClick={onClick}>
      <FontIcon variant="delete-round" size="large" color="gray" />
    </FieldButton>
  );
}
