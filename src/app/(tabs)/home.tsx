import { View } from "react-native";
import { PellmoraFab } from "@/pins/fab/PellmoraFab";

export default function Home() {
  return (
    <View style={{ flex: 1 }}>
      <PellmoraFab />
    </View>
  );
}
