import Box from "@mui/material/Box";

/** What a question is about, where the page behind it shows others too: the name first, then what tells it from its namesakes. */
export function QuestionTarget({ lines }: { lines: (string | undefined)[] }) {
  return (
    <Box sx={{ my: 2, overflowWrap: "anywhere", "& > :first-of-type": { fontWeight: "bold" } }}>
      {[...new Set(lines)].filter(Boolean).map((line) => (
        <div key={line}>{line}</div>
      ))}
    </Box>
  );
}
